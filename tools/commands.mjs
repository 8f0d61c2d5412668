// Arguments, options and help texts of the npm commands. Plain JavaScript, so that help needs no installed packages.
import { parseArgs } from 'node:util';

const flag = { type: 'boolean' };
const text = { type: 'string' };

const ENVIRONMENT = `
  PORT=8081      uses another port than 8080
  HOST=0.0.0.0   lets phones in your network play`;

/**
 * `operands` is the minimum and maximum number of arguments that are no options. The default is none. Each option has to
 * be explained in the help text.
 */
export const commands = {
  start: {
    help: `npm start
Starts the game with a local server that saves progress in .world/.

Environment variables, set before the command:${ENVIRONMENT}
  RESOURCES=art  uses the art, texts and tables in this folder`,
  },
  dev: {
    help: `npm run dev
Starts the game with hot reload. Its server keeps accounts and progress until you stop the command.

Environment variables, set before the command:${ENVIRONMENT}`,
  },
  build: {
    help: `npm run build
Builds the static client into dist/. docs/integration.md lists the environment variables that change it.`,
  },
  test: {
    operands: [0, Number.POSITIVE_INFINITY],
    help: `npm test                               runs all checks
npm test -- src/features/goods/bag     checks only these files and folders`,
  },
  fix: {
    operands: [0, Number.POSITIVE_INFINITY],
    help: `npm run fix                            formats the code and sorts imports
npm run fix -- src/features/goods/bag  only in these files and folders`,
  },
  bench: {
    options: { newcomer: flag, activities: flag },
    help: `npm run bench
Measures start, downloads, rendering and memory, and compares them with limits.

  --newcomer    measures only the first downloads
  --activities  measures only the list of activities`,
  },
  shot: {
    operands: [1, Number.POSITIVE_INFINITY],
    options: { rich: flag, tall: flag, day: text, host: text },
    help: `npm run shot -- ShopView                      saves a screenshot of a view, as a new player sees it
npm run shot -- ShopView shop.png             into a file of your choice, also .webp
npm run shot -- TempleMain:full EmailView     several views, also on one sheet; "full" is a state of samples.ts
npm run shot -- 'BagView>listItem/0>btnUse'   after taps on its controls
npm run shot -- frames                        the frames, with the names of what they offer
npm run shot -- wardrobe                      the icons of all clothes, and which two look most alike

  --rich       with a player who has plenty of everything
  --tall       on a long phone
  --day 5      on the fifth day of all activities, not the first
  --host mini  in a mini-game host, or in a shell: android, ios`,
  },
  soak: {
    options: { seeds: text, checks: text },
    help: `npm run soak
Plays at random, and compares results that should be equal. docs/commands.md lists the checks.

  --seeds 1-50,77      the random games to play. Default: 1-10
  --checks connection  runs only these checks, separated by commas`,
  },
  texts: {
    operands: [1, 1],
    help: `npm run texts -- 信箱空空的  finds a text in the code, and its key
npm run texts -- m242       finds the code that shows the text with this key`,
  },
  proto: {
    operands: [1, 1],
    help: `npm run proto -- game.proto
Writes all network messages into this file, as Protocol Buffers.`,
  },
  account: {
    operands: [2, 2],
    help: `npm run account -- password mei  gives the account "mei" a new password
npm run account -- delete mei    deletes the account "mei"
Stop the game server first.`,
  },
};

/**
 * Parses the arguments of an npm command. If they are wrong, `error` says why and how to use the command. For tools
 * without an entry in `commands`, the operands are all arguments.
 */
export function parseCommand(name, args) {
  // Tools in a subfolder, such as "shot/take", have the arguments of their command.
  const command = commands[name.split('/')[0]];
  if (!command) return { operands: args, options: {} };
  const { help, options: known = {}, operands: [min, max] = [0, 0] } = command;
  const fail = (reason) => ({ error: `${reason}\n\n${help}` });
  const names = [...Object.keys(known), 'help'].map((option) => `--${option}`).join(', ');
  try {
    const { values, positionals } = parseArgs({ args, options: { ...known, help: flag }, allowPositionals: true });
    if (values.help) return { help };
    if (positionals.length > max) return fail(`Unexpected argument "${positionals[max]}". Valid options: ${names}`);
    if (positionals.filter(Boolean).length < min) return fail('An argument is missing.');
    return { operands: positionals, options: values };
  } catch (error) {
    // Leave out Node's advice about arguments that begin with a dash.
    return fail(`${error.message.split('. ')[0]}. Valid options: ${names}`);
  }
}
