// This project is empty on purpose: it runs the tests of Game.Tests.
return 0;
