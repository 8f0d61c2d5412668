import { createServer, isRunnableDevEnvironment } from 'vite';

/** Prints the CPU time that a frame of the busiest street takes: `node tools/run.mjs street`. */
export async function run(): Promise<void> {
  const server = await createServer({ logLevel: 'error', server: { middlewareMode: true, ws: false, watch: null } });
  try {
    const { ssr } = server.environments;
    if (!ssr || !isRunnableDevEnvironment(ssr)) throw new Error('Vite cannot run modules here.');
    const { measure } = await ssr.runner.import('/tools/street/measure.ts');
    const { people, ms, limit } = await measure();
    console.log(`${ms.toFixed(2)} ms of CPU time a frame, drawing left out: 8 open shops, ${people} people`);
    if (ms > limit) {
      console.log(`That is more than ${limit.toFixed(2)} ms, a quarter of a frame.`);
      process.exitCode = 1;
    }
  } finally {
    await server.close();
  }
}
