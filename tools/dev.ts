import { setTimeout } from 'node:timers/promises';
import { createServer, createServerModuleRunner, type Plugin, type ViteDevServer } from 'vite';
import type { World } from '#world/world';
import { UserError } from './lib/UserError';
import { readResource } from './resources/readResource';
import { generateLayouts } from './ui/generate';

/**
 * Files that the server never sends. Replaces Vite's default list, which lacks `.world`, where `npm start` saves the
 * players' accounts.
 */
const PRIVATE_FILES = ['.env', '.env.*', '*.{crt,pem,key,p12,pfx,cer,der}', '.npmrc', '**/.git/**', '**/.world/**'];

/** Starts the game with hot reload, and with a local server that keeps progress until the command ends. */
export async function run(): Promise<void> {
  await generateLayouts();
  const { PORT, HOST } = process.env;
  const server = await createServer({
    // Answer requests for missing files with 404, not with index.html.
    appType: 'mpa',
    server: {
      port: Number(PORT || 8080),
      strictPort: true,
      // An empty host would open the server to the whole network.
      host: HOST || undefined,
      watch: { ignored: ['**/.cache/**', '**/.world/**'] },
      fs: { deny: PRIVATE_FILES },
    },
    optimizeDeps: { entries: ['index.html'] },
    plugins: [page, layouts, localServer()],
  });
  await server.listen().catch(({ message }: Error) => {
    throw new UserError(`${message}. To use another port, run: PORT=8081 npm run dev. HOST sets the address.`);
  });
  server.printUrls();
}

/** Removes the content security policy, because hot reload adds its own scripts and styles to the page. */
const page: Plugin = {
  name: 'page',
  transformIndexHtml: (html) => html.replace(/.*Content-Security-Policy.*\n/, ''),
};

/** Generates the layout classes again when a scene's JSON file changes. Hot reload then updates the page. */
const layouts: Plugin = {
  name: 'layouts',
  configureServer({ watcher, config }) {
    watcher.on('all', (_, path) => {
      if (!/[\\/]src[\\/].*\.json$/.test(path)) return;
      generateLayouts().catch((error: Error) => config.logger.error(error.message));
    });
  },
};

/** Matches the server's files that no module imports: JSON files, and the server modules of features. */
const SERVER_FILE = /\/(?:rows|world)\/(?:.*\.json|\w+\.ts)$/;
/** Pause before the local server restarts, in milliseconds, because tools such as Git change many files at once. */
const RESTART_DELAY = 100;

/** Runs the local server. Restarts it with the players' progress when its files change, and reloads the page. */
function localServer(): Plugin {
  let vite: ViteDevServer;
  let world: World | undefined;
  let restarted: Promise<void> | undefined;
  let isWaiting = false;
  let hasFailed = false;

  /** Replaces the world. If the new code has an error, the previous world continues. */
  async function replaceWorld(): Promise<void> {
    await setTimeout(RESTART_DELAY);
    isWaiting = false;
    const { environments, config } = vite;
    // A new runner loads all modules again.
    const runner = createServerModuleRunner(environments.ssr, { hmr: false });
    try {
      const { createWorld } = await runner.import<typeof import('#world/world')>('/world/world.ts');
      // Copy the data, because the previous world continues until the new one has started.
      const data = world && JSON.parse(JSON.stringify(world.store.data));
      const next = await createWorld({ gm: !process.env.HOST, notices: true, data });
      // Reload the page before its connection closes, or it would save the reconnect dialog as an open view.
      if (world || hasFailed) environments.client.hot.send({ type: 'full-reload' });
      void world?.close();
      world = next;
      hasFailed = false;
    } catch (error) {
      hasFailed = true;
      // Ignore errors of modules that changed while they were loaded: the next restart loads them again.
      if (isWaiting) return;
      const stack = (error as Error).stack?.replace(/\n.*node_modules.*/g, '');
      config.logger.error(`The local server can't start with the changed files:\n${stack}`);
      throw error;
    } finally {
      await runner.close();
    }
  }

  function restart(): Promise<void> {
    if (!isWaiting) restarted = Promise.allSettled([restarted]).then(replaceWorld);
    isWaiting = true;
    return restarted!;
  }

  return {
    name: 'local-server',
    configureServer(server) {
      vite = server;
      restart().catch(() => {});
      server.httpServer?.on('upgrade', (request, socket, head) => world?.handleUpgrade(request, socket, head));
      server.middlewares.use(async (request, response, next) => {
        try {
          if (!world) await restarted?.catch(() => {});
          if (await world?.handleHttp(request, response)) return;
          const file = await readResource(new URL(request.url ?? '/', 'http://page').pathname.slice(1));
          if (file) response.end(file);
          else next();
        } catch (error) {
          next(error);
        }
      });
    },
    async hotUpdate({ file, type }) {
      const { moduleGraph } = vite.environments.ssr;
      if (!hasFailed && !SERVER_FILE.test(file) && !moduleGraph.getModulesByFile(file)) return undefined;
      // Modules that import a missing file don't find it later, unless they are compiled again.
      if (hasFailed && type === 'create') moduleGraph.invalidateAll();
      if (this.environment.name === 'client') await restart();
      return [];
    },
  };
}
