[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
[assembly: TestCollectionOrderer(typeof(Shopvane.Tests.ByName))]
[assembly: TestMethodOrderer(typeof(Xunit.v3.UnorderedTestMethodOrderer))]
[assembly: TestCaseOrderer(typeof(Xunit.v3.UnorderedTestCaseOrderer))]
