import { pickRandom } from '#framework/util/pickRandom';
import { CmdCode } from '#protocol/codes';
import { CmdProto, type ReqCode } from '#protocol/pairs';
import { Clock, MINUTE } from '#world/Clock';
import { Refusal } from '#world/handlers';
import { createSeededRandom } from '#world/kit/chance';
import { befriend } from '#world/kit/friends';
import { addGuildMember, guildOf, guildsOnServer } from '#world/kit/guilds';
import type { Player } from '#world/Player';
import { createWorld, type World } from '#world/world';
import { copyRecord } from '../copyRecord';
import { findDifferences } from '../held';
import { logInElsewhere } from '../logInElsewhere';
import { RandomRequests } from '../RandomRequests';
import { startAnywhere } from '../startAnywhere';
import { buyRandomProduct, grantRandomItem } from '../surprises';

const START = Date.UTC(2026, 5, 1, 4);
const SERVER = 128;
/** In every other round, the first player is away while the others send requests. */
const ROUNDS = 24;
const REQUESTS_A_ROUND = 200;
/** Number of requests after which some time passes. */
const PAUSE_AFTER = 50;
/** Leaves out requests for in-game mails: mails can arrive in another order, and then have other ids. */
const CODES = (Object.keys(CmdProto.requests).map(Number) as ReqCode[]).filter(
  (code) => !/^Email(?!List)/.test(CmdCode[code]!),
);
/** Requests that load data. Sent after each login, and at the same times by a player who stays online. */
const LOADING_CODES = CODES.filter((code) => /(?:Info|List)$/.test(CmdCode[code]!));
const PLAYER_FIELD = /(?:target|player|friend|owner|invite|member)\w*Ids?$/i;
/** Saved data that may differ. The comments give the reasons. */
const IGNORED_FIELDS = [
  // Session, and time of the latest logout.
  /^players\.\d\.(?:visit|offlineTime)/,
  // Ids of gift codes and orders, balls on the tables of the lottery, and bells of the lucky cats: random.
  /\.features\.(?:codes|orders)\./,
  /\.(?:curBallIds|ballId)\b/,
  /\.cats\.\d+\.bells\./,
  // Ids of red packets: depend on whether a bot or a player was first in the same minute.
  /\.redPacketPurse\.own\.\d+\.id/,
  /\.redPackets\.last/,
  // Offline income: paid at the login. Contests and tasks count it at that time.
  /\.items\.100001$/,
  /\.features\.street\./,
  /\.tasks\.progress\.(?:20106|304\d\d)/,
  /\.rounds\.1324\d+\.own\.tasks\.progress\.[12]03/,
  /\.(?:rounds|standings|standings across)\.(?:36151|50502)\d+\./,
  /\.wealth\.points\./,
  /\.mails\.赚钱争先榜\b/,
  // Festival words that friends give away: if the player is offline, the client announces them at the next login.
  /\.words\.isNews$/,
  // Guild feast: the server resets the player's weekly data only at the login, or when the player opens the feast.
  /\.features\.guildFeast\./,
  // Items that refill over time, such as the caravan's stamina: if the player's limit rises, the refill begins at the
  // last login or logout.
  /\.vip\.counts\.\d+\.(?:next|since)$/,
  /\.items\.100080$/,
  // Scores of bots in contests: based on the player's power at the first request for the ranking.
  /\.paces\.\d+\./,
  /\.standings\.3615[23]\d+\./,
  // Counts of an earlier day stay until the player's next prank.
  /\.pranks\.done/,
];

interface Step {
  readonly player: number;
  readonly code: ReqCode;
  readonly body: object;
}

interface Round {
  readonly steps: readonly Step[];
  /** Data of the players and servers after the round. */
  readonly data: object;
}

/** Creates friends on a new server, most of them in the same guild. */
function createPlayers(world: World, random: () => number): Player[] {
  startAnywhere(world, random);
  const players = ['a', 'b', 'c'].map((name) => world.createRole(name, SERVER));
  const [guild] = guildsOnServer(players[0]!);
  for (const [i, player] of players.entries()) {
    logInElsewhere(player);
    if (guild && !guildOf(player) && random() < 0.8) addGuildMember(guild, player);
    for (const friend of players.slice(0, i)) befriend(player, friend);
  }
  return players;
}

const emptyRequest = (code: ReqCode): object => CmdProto.requests[code][0].decode(new Uint8Array()) as object;

/** Sends a request. Returns the response, or undefined if the server refuses. */
function send(player: Player, code: ReqCode, body: object = emptyRequest(code)): object | undefined {
  const { world } = player;
  world.events.emit('asked', player);
  // Set the seed again: how many random numbers the listeners have drawn depends on who is online.
  Math.random = createSeededRandom('answer', code, world.clock.now());
  try {
    return world.handlerOf(code)?.(player, structuredClone(body) as never) ?? {};
  } catch (error) {
    if (error instanceof Refusal) return undefined;
    throw error;
  }
}

/** Lets players send random requests. With `known`, repeats those requests while the first player is often offline. */
async function play(seed: number, known?: readonly Round[]): Promise<Round[]> {
  const random = createSeededRandom('play', seed);
  const chance = createSeededRandom('chance', seed);
  Math.random = createSeededRandom('game', seed);
  const world = await createWorld({ clock: new Clock(() => START) });
  const { clock } = world;
  const players = createPlayers(world, chance);
  const [first] = players as [Player];
  const requests = new RandomRequests(random, (field) =>
    PLAYER_FIELD.test(field) && random() < 0.8 ? pickRandom(players, random)!.id : undefined,
  );
  const createStep = (player: number): Step => {
    // Prefer requests about other players.
    const codes = Array.from({ length: 3 }, () => pickRandom(CODES, random)!);
    const code = codes.find((one) => Object.keys(requests.create(one)).some((field) => PLAYER_FIELD.test(field)));
    return { player, code: code ?? codes[0]!, body: requests.create(code ?? codes[0]!) };
  };
  const rounds: Round[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const isAway = round % 2 === 1;
    // Move the clock to the evening before the player leaves: players who are away for a whole day miss its gifts.
    if (chance() < 0.3) clock.skip(clock.startOf(clock.dayOf() + 1) - clock.now() - 5 * MINUTE);
    if (known && isAway) first.connection?.leave();
    const steps: Step[] = [];
    for (let i = 0; i < REQUESTS_A_ROUND; i++) {
      Math.random = createSeededRandom('request', seed, round, i);
      if (i % PAUSE_AFTER === 0) {
        // Daily points and other goods of a day get lost if the player gets them offline, and logs in the next day.
        for (const player of players.slice(isAway ? 1 : 0)) grantRandomItem(player, chance);
        buyRandomProduct(pickRandom(players, chance)!, chance);
        clock.advance(10 * MINUTE);
      }
      const step = known?.[round]?.steps[i] ?? createStep(isAway ? 1 + Math.floor(random() * 2) : 0);
      steps.push(step);
      const answer = send(players[step.player]!, step.code, step.body);
      if (answer && !known) requests.learn(answer);
    }
    if (known && isAway) logInElsewhere(first);
    for (const code of LOADING_CODES) {
      Math.random = createSeededRandom('load', seed, round, code);
      send(first, code);
    }
    rounds.push({
      steps,
      data: { players: players.map(copyRecord), servers: structuredClone(world.store.data.servers) },
    });
  }
  await world.close();
  return rounds;
}

/**
 * Compares a player who stays online with one who is often offline while friends and guild members send the same
 * requests. Both must get the same from the others. Returns the differences after the first round that has any.
 */
export async function findFaults(seed: number): Promise<readonly string[]> {
  const online = await play(seed);
  const offline = await play(seed, online);
  const differences = offline.map(({ data }, i) => findDifferences(data, online[i]!.data, IGNORED_FIELDS));
  return differences.find((found) => found.length > 0) ?? [];
}
