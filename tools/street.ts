import { createServer, isRunnableDevEnvironment } from 'vite';

/** Prints the CPU time that a frame of the busiest street takes: `node tools/run.mjs street`. */
export async function run(): Promise<void> {
  const server = await createServer({ logLevel: 'error', server: { middlewareMode: true, ws: false, watch: null } });
  try {
    const { ssr } = server.environments;
    if (!ssr || !isRunnableDevEnvironment(ssr))
      throw new Error('The "ssr" environment of Vite can\'t run modules. Check vite.config.ts.');
    const { measure } = await ssr.runner.import('/tools/street/measure.ts');
    const { people, ms, limit } = await measure();
    console.log(
      `${ms.toFixed(2)} ms of CPU time per frame, without drawing. On the street: 8 open shops, ${people} people`,
    );
    if (ms > limit) {
      console.log(`This exceeds the limit of ${limit.toFixed(2)} ms, a quarter of a frame.`);
      process.exitCode = 1;
    }
  } finally {
    await server.close();
  }
}
