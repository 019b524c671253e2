// What runs here is Game.Tests.
return 0;
