import { createServer, type Plugin } from 'vite';
import { createWorld } from '#world/world';
import { UserError } from './lib/UserError';
import { resource } from './resources/resource';
import { generateLayouts } from './ui/generate';

/** Takes the place of Vite's own list, which lacks the last one: there `npm start` keeps its players' accounts. */
const SECRET = ['.env', '.env.*', '*.{crt,pem,key,p12,pfx,cer,der}', '.npmrc', '**/.git/**', '**/.world/**'];

/** The game with hot reload, in a world that forgets everything when it ends. */
export async function run(): Promise<void> {
  await generateLayouts();
  const { PORT = '8080', HOST } = process.env;
  const server = await createServer({
    // A missing file is missing, and not the page.
    appType: 'mpa',
    server: {
      port: Number(PORT),
      strictPort: true,
      host: HOST,
      watch: { ignored: ['**/.cache/**', '**/.world/**'] },
      fs: { deny: SECRET },
    },
    optimizeDeps: { entries: ['index.html'] },
    plugins: [page, layouts, await world()],
  });
  await server.listen().catch(({ message }: Error) => {
    throw new UserError(`${message}. PORT chooses another port, and HOST an address.`);
  });
  server.printUrls();
}

/** Hot reload brings its own scripts and styles into the page. */
const page: Plugin = {
  name: 'page',
  transformIndexHtml: (html) => html.replace(/.*Content-Security-Policy.*\n/, ''),
};

/** Layout classes follow the scenes, and the page follows them. */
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
          const file = await resource(new URL(request.url ?? '/', 'http://page').pathname.slice(1));
          if (file) response.end(file);
          else next();
        } catch (error) {
          next(error);
        }
      });
    },
  };
}
