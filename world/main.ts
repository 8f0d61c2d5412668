import { networkInterfaces } from 'node:os';
import { createInterface } from 'node:readline';
import { DAY, HOUR, MINUTE } from './Clock';
import { publishNotice } from './http/notices';
import { formatSchedule, formatServerTime } from './kit/formatSchedule';
import { startWorld, type World, type WorldOptions } from './world';

const ALL_INTERFACES = '0.0.0.0';

/** Runs the server from a terminal: prints the game's address and reads commands. */
export async function main(options: Pick<WorldOptions, 'resources' | 'sandboxKey' | 'abTestKey'>): Promise<void> {
  const { PORT, HOST } = process.env;
  const own = { port: Number(PORT || 8080), host: HOST, dataDir: '.world', gm: !HOST, notices: true };
  const world = await startWorld({ ...options, ...own });
  const { port } = new URL(world.url);
  // Some browsers can't open 0.0.0.0.
  const here = HOST === ALL_INTERFACES ? `http://127.0.0.1:${port}/` : world.url;
  console.log(`Open the game in a browser: ${here}?local=1`);
  if (HOST === ALL_INTERFACES)
    for (const host of networkAddresses()) console.log(`On phones in the same network: http://${host}:${port}/`);
  console.log(
    'Commands: "notice <text>" scrolls a text over the screen of all players, "activities" lists the schedule, "later 3d" moves the clock forward.',
  );
  createInterface(process.stdin).on('line', (line) => runCommand(world, line.trim()));
  let ending: Promise<void> | undefined;
  const end = () => void (ending ??= world.close().finally(() => process.exit()));
  // Not `once`: a second Ctrl+C would end the process before it has saved.
  process.on('SIGINT', end);
  process.on('SIGTERM', end);
}

/** IPv4 addresses at which other devices, such as phones, can reach this machine. */
const networkAddresses = (): string[] =>
  Object.values(networkInterfaces())
    .flatMap((own = []) => own)
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address);

const UNITS = { m: MINUTE, h: HOUR, d: DAY };

function runCommand(world: World, line: string): void {
  const [, text] = /^notice\s+(.+)$/.exec(line) ?? [];
  const [, count, unit] = /^later\s+(\d+)([mhd])$/.exec(line) ?? [];
  if (text) {
    publishNotice(world, text);
    console.log(`Notice sent. Players in the game: ${[...world.online()].length}`);
  } else if (count) {
    world.later(Number(count) * UNITS[unit as keyof typeof UNITS]);
    console.log(formatServerTime(world));
  } else if (line === 'activities') console.log(formatSchedule(world));
  else if (line)
    console.log(`Unknown command "${line}". Commands: notice <text>, activities, later 30m, later 2h, later 3d`);
}
