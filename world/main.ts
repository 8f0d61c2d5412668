import { createInterface } from 'node:readline';
import { publish } from './http/notices';
import { startWorld, type WorldOptions } from './world';

/** Runs the world for a person: prints where the game is, and takes orders from the console. */
export async function main(options: Pick<WorldOptions, 'resources' | 'sandboxKey' | 'abTestKey'>): Promise<void> {
  const { PORT = 8080, HOST } = process.env;
  const own = { port: Number(PORT), host: HOST, dataDir: '.world', gm: !HOST, notices: true };
  const world = await startWorld({ ...options, ...own });
  console.log(`The game is at ${world.url}?local=1`);
  console.log('Type "notice <text>" to roll a text over every screen.');
  createInterface(process.stdin).on('line', (line) => {
    const text = /^notice\s+(.+)$/.exec(line.trim())?.[1];
    if (text) publish(world, text);
    else if (line.trim()) console.log('The world knows one command: notice <text>');
  });
  const end = () => void world.close().finally(() => process.exit());
  process.once('SIGINT', end);
  process.once('SIGTERM', end);
}
