// Entry point of all npm scripts. Plain JavaScript, so that it runs in a fresh clone before packages are installed.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';

const root = dirname(dirname(fileURLToPath(import.meta.url)));
const [command = '', ...args] = process.argv.slice(2);

process.chdir(root);
const [major = 0, minor = 0] = process.versions.node.split('.').map(Number);
// The versions that Vite and Vitest support.
if (!(major >= 24 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19))) {
  fail(`This project needs Node.js 20.19, 22.12, 24 or newer. The installed version is ${process.versions.node}.`);
}
const tool = join(root, 'tools', `${command}.ts`);
if (!existsSync(tool)) fail(`Unknown command "${command}". "npm run" lists all commands.`);
// Import this only now: it doesn't load in older versions of Node.js.
const { parseCommand } = await import('./commands.mjs');
const { help, error, operands, options } = parseCommand(command, args);
if (error) fail(error);
if (help) console.log(help);
else await runTool();

async function runTool() {
  // npm runs "generate" after installing packages. An error in a scene must not make the installation fail.
  const installing = process.env.npm_lifecycle_event === 'postinstall';
  if (!installing && !isInstalled()) {
    console.log('Installing packages ...');
    const npm = spawnSync('npm ci --include=dev', { stdio: 'inherit', shell: true });
    if (npm.status !== 0) fail('Installing the packages failed. Fix the error above, then run the command again.');
  }

  try {
    const { register } = await import('tsx/esm/api');
    register();
    const { run } = await import(pathToFileURL(tool).href);
    await run(operands, options);
  } catch (error) {
    if (installing)
      console.warn(
        `The packages are installed, but "${command}" failed: ${error instanceof Error ? error.message : error}`,
      );
    else fail(error?.name === 'UserError' ? error.message : (error?.stack ?? error));
  }
}

/** Whether all packages of the lock file are installed in the right version. Optional ones may be missing. */
function isInstalled() {
  const wanted = packagesOf('package-lock.json');
  const present = packagesOf('node_modules/.package-lock.json');
  return Object.entries(wanted).every(
    ([path, { version, optional, link }]) => !path || optional || link || present[path]?.version === version,
  );
}

function packagesOf(lockFile) {
  return existsSync(lockFile) ? JSON.parse(readFileSync(lockFile, 'utf8')).packages : {};
}

function fail(message) {
  console.error(message);
  process.exit(1);
}
