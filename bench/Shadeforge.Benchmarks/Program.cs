using BenchmarkDotNet.Running;

// dotnet run -c Release --project bench/Shadeforge.Benchmarks -- --filter '*Entity*'
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
