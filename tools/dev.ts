import { createServer, type Plugin } from 'vite';
import { createWorld } from '#world/world';
import { UserError } from './lib/UserError';
import { readResource } from './resources/readResource';
import { generateLayouts } from './ui/generate';

/**
 * Files that the server never sends. Replaces Vite's default list, which lacks `.world`, where `npm start` saves the
 * players' accounts.
 */
const PRIVATE_FILES = ['.env', '.env.*', '*.{crt,pem,key,p12,pfx,cer,der}', '.npmrc', '**/.git/**', '**/.world/**'];

/** Starts the game with hot reload, and with a local server that saves nothing. */
export async function run(): Promise<void> {
  await generateLayouts();
  const { PORT = '8080', HOST } = process.env;
  const server = await createServer({
    // Answer requests for missing files with 404, not with index.html.
    appType: 'mpa',
    server: {
      port: Number(PORT),
      strictPort: true,
      host: HOST,
      watch: { ignored: ['**/.cache/**', '**/.world/**'] },
      fs: { deny: PRIVATE_FILES },
    },
    optimizeDeps: { entries: ['index.html'] },
    plugins: [page, layouts, await world()],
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

async function world(): Promise<Plugin> {
  const world = await createWorld({ gm: !process.env.HOST, notices: true });
  return {
    name: 'world',
    configureServer({ middlewares, httpServer }) {
      httpServer?.on('upgrade', (request, socket, head) => world.handleUpgrade(request, socket, head));
      middlewares.use(async (request, response, next) => {
        try {
          if (await world.handleHttp(request, response)) return;
          const file = await readResource(new URL(request.url ?? '/', 'http://page').pathname.slice(1));
          if (file) response.end(file);
          else next();
        } catch (error) {
          next(error);
        }
      });
    },
  };
}
