import { gameHooks } from '../hooks';
import { storage } from './storage';

const { read, write } = storage;

/** Whoever plays on the phone finds what she chose herself, not what her sister did. */
const own = (key: string): string => `${key}${gameHooks.playerId()}`;
/** Or it belongs to the phone. */
const shared = (key: string): string => key;

/** What was chosen before the phone told players apart holds for each until she chooses anew. */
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

/** What was chosen on this device; it outlives the client. */
export const UserLocalStore = {
  // The phone's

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

  // Each player's own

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

  /** How many levels one press buys: 1, 10 or 100. */
  getUpgradeChoice: (): number => numberAt(own('upgradeChoice'), 1),
  setUpgradeChoice: (count: number): void => write(own('upgradeChoice'), String(count)),
  getMainlineWalkSpeedIndex: (): number => numberAt(own('mainlineWalkSpeed'), numberAt('mainlineWalkSpeed')),
  setMainlineWalkSpeedIndex: (index: number): void => write(own('mainlineWalkSpeed'), String(index)),
  /** In whole seconds of the server; 0 for a shop that she never looked at. */
  getShopGetInfoTime: (shop: number): number => numberAt(`${own('shopInfo_')}_${shop}`),
  setShopGetInfoTime: (shop: number, seconds: number): void => write(`${own('shopInfo_')}_${shop}`, String(seconds)),
  /** The option that she took last time at that point of a story; 0 when she never came there. */
  getDialogOptionRecord: (dialogue: number): number => numberAt(`${own('dialogOption_')}_${dialogue}`),
  setDialogOptionRecord: (dialogue: number, option: number): void =>
    write(`${own('dialogOption_')}_${dialogue}`, String(option)),
  /** By season. */
  getIsCheckEasyPassExchange: (activityId: string): boolean =>
    read(`${own('easyPassExchange_')}_${activityId}`) === '1',
  setIsCheckEasyPassExchange: (activityId: string): void => write(`${own('easyPassExchange_')}_${activityId}`, '1'),

  /** Servers that an account has entered from here. */
  getLoginServerIdList: (openId: string): LoginServerEntry[] => readJson(`${openId}_loginServers`) ?? [],
  addLoginServerIdList(openId: string, serverId: number): void {
    const servers = UserLocalStore.getLoginServerIdList(openId);
    if (servers.some((entry) => entry.serverId === serverId)) return;
    write(`${openId}_loginServers`, JSON.stringify([...servers, { serverId }]));
  },
};
