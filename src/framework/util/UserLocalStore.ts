import { gameHooks } from '../hooks';
import { storage } from './storage';

const { read, write } = storage;

/** Storage key of a setting that each player on this device has separately. */
const own = (key: string): string => `${key}${gameHooks.playerId()}`;
/** Storage key of a setting that all players on this device share. */
const shared = (key: string): string => key;

/**
 * Creates the getter of a flag. Falls back to the value without a player id, which older versions saved for all
 * players.
 */
const isOn =
  (key: string, of = own) =>
  (): boolean =>
    (read(of(key)) ?? read(key)) === '1';
const turn =
  (key: string, of = own) =>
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
  // Shared by all players on this device

  getMusic: <T>(): T | null => readJson<T>('music'),
  saveMusic: (settings: object): void => write('music', JSON.stringify(settings)),
  getAgreeStatementCheck: isOn('agreeStatementCheck', shared),
  setAgreeStatementCheck: turn('agreeStatementCheck', shared),
  getAgreeStatement: isOn('agreeStatement', shared),
  setAgreeStatement: turn('agreeStatement', shared),
  getGetInfoGuideNum: (): number => numberAt('infoGuide'),
  setGetInfoGuideNum: (count: number): void => write('infoGuide', String(count)),
  getFirstGoto: (id: string | number): boolean => read(`firstGoto_${id}`) === '1',
  setFirstGoto: (id: string | number): void => write(`firstGoto_${id}`, '1'),

  // Separate for each player

  getSkipWishAni: isOn('skipWishAni'),
  setSkipWishAni: turn('skipWishAni'),
  getSkipLimitLottyAni: isOn('skipLimitLottyAni'),
  setSkipLimitLottyAni: turn('skipLimitLottyAni'),
  getPetLotterySkip: isOn('petLotterySkip'),
  setPetLotterySkip: turn('petLotterySkip'),
  getZhaoMuState: isOn('zhaoMuState'),
  setZhaoMuState: turn('zhaoMuState'),
  getVehicleSelect: isOn('vehicleSelect'),
  setVehicleSelect: turn('vehicleSelect'),
  getPetSelect: isOn('petSelect'),
  setPetSelect: turn('petSelect'),
  getGuildPublicityState: isOn('guildPublicity'),
  setGuildPublicityState: turn('guildPublicity'),
  getDialogAutoPlay: isOn('dialogAutoPlay'),
  setDialogAutoPlay: turn('dialogAutoPlay'),
  getChatSysTipsHide: isOn('chatSysTipsHide'),
  setChatSysTipsHide: turn('chatSysTipsHide'),

  /** Number of levels that one tap on the upgrade button buys: 1, 10 or 100. */
  getUpgradeChoice: (): number => numberAt(own('upgradeChoice'), 1),
  setUpgradeChoice: (count: number): void => write(own('upgradeChoice'), String(count)),
  getMainlineWalkSpeedIndex: (): number => numberAt(own('mainlineWalkSpeed'), numberAt('mainlineWalkSpeed')),
  setMainlineWalkSpeedIndex: (index: number): void => write(own('mainlineWalkSpeed'), String(index)),
  /** Server time in seconds when the player last opened the shop; 0 if never. */
  getShopGetInfoTime: (shop: number): number => numberAt(`${own('shopInfo_')}_${shop}`),
  setShopGetInfoTime: (shop: number, seconds: number): void => write(`${own('shopInfo_')}_${shop}`, String(seconds)),
  /** Option that the player last chose in this dialogue; 0 if none. Chosen again when the story plays automatically. */
  getDialogOptionRecord: (dialogue: number): number => numberAt(`${own('dialogOption_')}_${dialogue}`),
  setDialogOptionRecord: (dialogue: number, option: number): void =>
    write(`${own('dialogOption_')}_${dialogue}`, String(option)),
  /** Whether the player has already looked at the exchange shop of this season. */
  getIsCheckEasyPassExchange: (activityId: string): boolean =>
    read(`${own('easyPassExchange_')}_${activityId}`) === '1',
  setIsCheckEasyPassExchange: (activityId: string): void => write(`${own('easyPassExchange_')}_${activityId}`, '1'),

  /** Servers that an account has entered on this device. */
  getLoginServerIdList: (openId: string): LoginServerEntry[] => readJson(`${openId}_loginServers`) ?? [],
  addLoginServerIdList(openId: string, serverId: number): void {
    const servers = UserLocalStore.getLoginServerIdList(openId);
    if (servers.some((entry) => entry.serverId === serverId)) return;
    write(`${openId}_loginServers`, JSON.stringify([...servers, { serverId }]));
  },
};
