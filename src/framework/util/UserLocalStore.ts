import { gameHooks } from '../hooks';
import { storage } from './storage';

const { read, write } = storage;

/** Storage key of a setting that each player on this device has separately. */
const playerKey = (key: string): string => `${key}${gameHooks.playerId()}`;
/** Storage key of a setting that all players on this device share. */
const deviceKey = (key: string): string => key;

/**
 * Creates a function that reads an on/off setting. If the player has no saved value, the function returns the value
 * that older versions saved for all players together.
 */
const flagReader =
  (key: string, of = playerKey) =>
  (): boolean =>
    (read(of(key)) ?? read(key)) === '1';
const flagWriter =
  (key: string, of = playerKey) =>
  (on = true): void =>
    write(of(key), on ? '1' : '0');
const numberAt = (key: string, unset = 0): number => Number(read(key) ?? unset);

function readJson<T>(key: string): T | null {
  try {
    return JSON.parse(read(key) ?? 'null');
  } catch {
    return null;
  }
}

export interface LoginServerEntry {
  serverId: number;
}

/** Settings saved on this device. */
export const UserLocalStore = {
  // Settings shared by all players on this device

  getMusic: <T>(): T | null => readJson<T>('music'),
  saveMusic: (settings: object): void => write('music', JSON.stringify(settings)),
  getAgreeStatementCheck: flagReader('agreeStatementCheck', deviceKey),
  setAgreeStatementCheck: flagWriter('agreeStatementCheck', deviceKey),
  getAgreeStatement: flagReader('agreeStatement', deviceKey),
  setAgreeStatement: flagWriter('agreeStatement', deviceKey),
  getGetInfoGuideNum: (): number => numberAt('infoGuide'),
  setGetInfoGuideNum: (count: number): void => write('infoGuide', String(count)),
  getFirstGoto: (id: string | number): boolean => read(`firstGoto_${id}`) === '1',
  setFirstGoto: (id: string | number): void => write(`firstGoto_${id}`, '1'),

  // Settings saved separately for each player

  getSkipWishAni: flagReader('skipWishAni'),
  setSkipWishAni: flagWriter('skipWishAni'),
  getSkipLimitLottyAni: flagReader('skipLimitLottyAni'),
  setSkipLimitLottyAni: flagWriter('skipLimitLottyAni'),
  getPetLotterySkip: flagReader('petLotterySkip'),
  setPetLotterySkip: flagWriter('petLotterySkip'),
  getZhaoMuState: flagReader('zhaoMuState'),
  setZhaoMuState: flagWriter('zhaoMuState'),
  getVehicleSelect: flagReader('vehicleSelect'),
  setVehicleSelect: flagWriter('vehicleSelect'),
  getPetSelect: flagReader('petSelect'),
  setPetSelect: flagWriter('petSelect'),
  getGuildPublicityState: flagReader('guildPublicity'),
  setGuildPublicityState: flagWriter('guildPublicity'),
  getDialogAutoPlay: flagReader('dialogAutoPlay'),
  setDialogAutoPlay: flagWriter('dialogAutoPlay'),
  getChatSysTipsHide: flagReader('chatSysTipsHide'),
  setChatSysTipsHide: flagWriter('chatSysTipsHide'),

  /** Number of levels that one tap on the upgrade button buys: 1, 10 or 100. */
  getUpgradeChoice: (): number => numberAt(playerKey('upgradeChoice'), 1),
  setUpgradeChoice: (count: number): void => write(playerKey('upgradeChoice'), String(count)),
  getMainlineWalkSpeedIndex: (): number => numberAt(playerKey('mainlineWalkSpeed'), numberAt('mainlineWalkSpeed')),
  setMainlineWalkSpeedIndex: (index: number): void => write(playerKey('mainlineWalkSpeed'), String(index)),
  /** Server time, in seconds, at which the player last opened the shop; 0 if never. */
  getShopGetInfoTime: (shop: number): number => numberAt(`${playerKey('shopInfo_')}_${shop}`),
  setShopGetInfoTime: (shop: number, seconds: number): void =>
    write(`${playerKey('shopInfo_')}_${shop}`, String(seconds)),
  /**
   * Id of the option that the player last chose in a story dialogue; 0 if none. Automatic playback of the story chooses
   * the same option again.
   */
  getDialogOptionRecord: (dialogue: number): number => numberAt(`${playerKey('dialogOption_')}_${dialogue}`),
  setDialogOptionRecord: (dialogue: number, option: number): void =>
    write(`${playerKey('dialogOption_')}_${dialogue}`, String(option)),
  /** Whether the player has already opened the season pass's exchange shop in this season. */
  getIsCheckEasyPassExchange: (activityId: string): boolean =>
    read(`${playerKey('easyPassExchange_')}_${activityId}`) === '1',
  setIsCheckEasyPassExchange: (activityId: string): void =>
    write(`${playerKey('easyPassExchange_')}_${activityId}`, '1'),

  /** Servers that an account has entered on this device. */
  getLoginServerIdList(openId: string): LoginServerEntry[] {
    const servers = readJson<LoginServerEntry[]>(`${openId}_loginServers`);
    return Array.isArray(servers) ? servers : [];
  },
  addLoginServerIdList(openId: string, serverId: number): void {
    const servers = UserLocalStore.getLoginServerIdList(openId);
    if (servers.some((entry) => entry.serverId === serverId)) return;
    write(`${openId}_loginServers`, JSON.stringify([...servers, { serverId }]));
  },
};
