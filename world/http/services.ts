import { createHash } from 'node:crypto';
import { appendFileSync, renameSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { deliverOrder } from '../kit/orders';
import { avatarLookOf } from '../kit/people';
import { products } from '../kit/products';
import { accountKey } from '../logins';
import type { Player } from '../Player';
import { serverList } from '../servers';
import { confirmAbTestStep, listAbTestGroups, listAbTests } from './abTest';
import { clientConfiguration, isRegistrationOpen } from './configuration';
import { noticesOf } from './notices';
import { BadRequest, type ServiceRequest } from './serveRequest';

type Service = (call: ServiceRequest) => unknown;

/** HTTP services that the client uses, by path. */
export const services: readonly (readonly [RegExp, Service])[] = [
  [/^\/infocenter\/static3\/[\w.-]+\/upgrade\/json\/[\w.-]+\/[\w.-]+\.json$/, clientConfiguration],
  [/^\/bridge\/user\/register\.do$/, register],
  [/^\/bridge\/user\/login\.do$/, login],
  [/^\/login\/check\.do$/, checkLogin],
  [/^\/service\/partition\/\w+$/, ({ world, origin }) => ({ serverList: serverList(world, origin) })],
  [/^\/bridge\/player\/list\.do$/, listRoles],
  [/^\/bridge\/player\/list_player\.do$/, listPlayers],
  [/^\/notice\/list\.do$/, ({ world, field }) => ({ noticeList: noticesOf(world, field('type')) })],
  [/^\/flume$/, saveClientLog],
  [
    /^\/bridge\/recharge\/products\.do$/,
    () => products.map(({ payConfig, ...row }) => ({ ...row, payConfig: JSON.stringify(payConfig) })),
  ],
  [/^\/bridge\/recharge\/tkb\/paychannels\.do$/, () => [{ name: '测试支付' }]],
  [/^\/pay\/sandbox\.do$/, payInSandbox],
  [/^\/bridge\/client\/get\.do$/, ({ world, field }) => configurationOf(world.store.data.devices, field('deviceId'))],
  [/^\/bridge\/client\/add\.do$/, configureDevice],
  [/^\/bridge\/prohibited_words\/check\.do$/, () => ({ code: 200, content: 0 })],
  [/^\/bridge\/abTest\/loadABTestConfig\.do$/, listAbTests],
  [/^\/data4game\/abTest\/userGroup$/, listAbTestGroups],
  [/^\/data4game\/abTest\/userAction$/, confirmAbTestStep],
];

/**
 * User type of a request. Allows only digits: the type is the first part of an account key, and other text could
 * imitate another account.
 */
function userTypeOf({ field }: ServiceRequest): string {
  const userType = field('userType');
  if (!/^\d+$/.test(userType)) throw new BadRequest('userType must be a number');
  return userType;
}

const refused = (desc: string) => ({ code: -100, desc });

async function register({ world, field }: ServiceRequest) {
  const reason = await world.accounts.register(field('userName'), field('password'), isRegistrationOpen());
  return reason ? refused(reason) : { code: 0, userName: field('userName'), openId: field('userName') };
}

async function login(call: ServiceRequest) {
  const { world, field } = call;
  const userType = userTypeOf(call);
  const name = field('userName');
  if (!(await world.accounts.passwordFits(name, field('password')))) return refused('账号或密码不对');
  return { code: 0, userName: name, openId: name, token: world.accounts.token(userType, name) };
}

function checkLogin(call: ServiceRequest) {
  const { world, field, origin } = call;
  const openId = field('openId');
  const userType = userTypeOf(call);
  // The client URL-encodes the token twice.
  const state = world.accounts.checkToken(decoded(field('token')), userType, openId);
  if (state === 'expired') return { resultCode: 0, other: '206' };
  if (state === 'wrong') return { resultCode: 0, resultMsg: '登录验证失败，请重新登录' };
  const loginCheckTime = world.accounts.loginTime(openId);
  return {
    resultCode: 1,
    openId,
    loginCheckTime,
    serverSign: world.accounts.loginSign(userType, openId, loginCheckTime),
    serverData: { serverList: serverList(world, origin) },
    playerData: { players: world.rolesOf(accountKey(userType, openId)).map(roleEntry) },
    noticeData: { noticeList: noticesOf(world, field('type')) },
  };
}

function decoded(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

const roleEntry = ({ record }: Player) => ({
  serverId: record.serverId,
  level: record.level,
  playerName: record.nickname,
  status: 1,
  abnormalEndTime: 0,
  abnormalReason: '',
});

function listRoles(call: ServiceRequest) {
  const players = call.world.rolesOf(accountKey(userTypeOf(call), call.field('openId'))).map(roleEntry);
  return { succeed: true, code: 200, content: { players } };
}

function listPlayers({ world, field }: ServiceRequest) {
  const ids = new Set(field('playerIds').split(',').map(Number));
  const players = [...ids].flatMap((id) => world.players.get(id) ?? []);
  return {
    code: 200,
    content: players.map((player) => ({
      ext: JSON.stringify(avatarLookOf(player)),
      playerName: player.record.nickname,
      playerId: player.id,
      serverId: player.record.serverId,
      openId: '',
      level: player.record.level,
      vipLevel: player.record.vipLevel,
    })),
  };
}

/**
 * Maximum size of the client log in bytes. Anyone can send reports, and a full disk would keep players' progress from
 * being saved.
 */
const MAX_LOG_BYTES = 100_000_000;

/**
 * Saves log entries of a client in the file `client.log`, one per line. When this file is full, it is renamed to
 * `client.log.old` and replaces the previous file of that name.
 */
function saveClientLog({ world, text }: ServiceRequest): undefined {
  let batch: unknown;
  try {
    batch = JSON.parse(text);
  } catch {
    throw new BadRequest('the request body is not JSON');
  }
  if (!Array.isArray(batch)) throw new BadRequest('the request body is not a list');
  const records = batch.map((entry: { body?: unknown }) => String(entry?.body).replaceAll('\n', ' '));
  const { dataDir } = world.options;
  if (dataDir) {
    const file = join(dataDir, 'client.log');
    appendFileSync(file, records.map((record) => `${record}\n`).join(''));
    if (statSync(file).size > MAX_LOG_BYTES) renameSync(file, `${file}.old`);
  } else world.reports.push(...records);
  return undefined;
}

/** Delivers an order after a test payment. Refuses on public servers, where players could buy everything for free. */
function payInSandbox({ world, field, isForwarded }: ServiceRequest) {
  if (isForwarded) return { code: 403 };
  const { sandboxKey } = world.options;
  const [serverId, playerId, orderId] = ['serverId', 'playerId', 'orderId'].map(field);
  const text = `serverId=${serverId}&playerId=${playerId}&orderId=${orderId}&gameAppKey=${sandboxKey}`;
  const player = world.players.get(Number(playerId));
  if (!sandboxKey || !player || createHash('md5').update(text).digest('hex') !== field('serverSign')) {
    return { code: 403 };
  }
  // Save first: if the disk is full, saving throws an error, and the payment service reports the payment again later.
  world.store.save();
  if (!deliverOrder(player, orderId!, Number(field('payAmount')))) return { code: 404 };
  world.store.save();
  return { code: 200 };
}

type Devices = Record<string, Record<string, string>>;

function configurationOf(devices: Devices, deviceId: string): Record<string, string> {
  return Object.hasOwn(devices, deviceId) ? devices[deviceId]! : {};
}

/** Maximum number of devices whose settings are saved. The oldest is deleted first. */
const MAX_DEVICES = 10_000;
const DEVICE_ID = /^(?!__proto__$)[\w-]{8,64}$/;

function configureDevice({ world, field }: ServiceRequest) {
  const { devices } = world.store.data;
  const [deviceId, key] = [field('deviceId'), field('configKey')];
  if (!DEVICE_ID.test(deviceId) || key !== 'langType') throw new BadRequest('unknown device or setting');
  devices[deviceId] = { [key]: field('configValue').slice(0, 8) };
  const [longestKnown, ...others] = Object.keys(devices);
  if (others.length >= MAX_DEVICES) delete devices[longestKnown!];
  world.store.changed();
  return {};
}
