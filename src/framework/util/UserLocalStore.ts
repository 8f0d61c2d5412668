import { storage } from './storage';

const { read, write } = storage;

/** With an id, each account has its own. */
const isOn =
  (key: string) =>
  (id: string | number = ''): boolean =>
    read(key + id) === '1';
const turn =
  (key: string) =>
  (on = true, id: string | number = ''): void =>
    write(key + id, on ? '1' : '0');
const numberOf =
  (key: string, unset = 0) =>
  (id: string | number = ''): number =>
    Number(read(key + id) ?? unset);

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

/** What the player chose on this device; it outlives the client. */
export const UserLocalStore = {
  getMusic: <T>(): T | null => readJson<T>('music'),
  saveMusic: (settings: object): void => write('music', JSON.stringify(settings)),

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
  getAgreeStatementCheck: isOn('agreeStatementCheck'),
  setAgreeStatementCheck: turn('agreeStatementCheck'),
  getAgreeStatement: isOn('agreeStatement'),
  setAgreeStatement: turn('agreeStatement'),

  /** How many levels one press buys: 1, 10 or 100. */
  getUpgradeChoice: numberOf('upgradeChoice', 1),
  setUpgradeChoice: (count: number, id: number): void => write(`upgradeChoice${id}`, String(count)),
  getMainlineWalkSpeedIndex: numberOf('mainlineWalkSpeed'),
  setMainlineWalkSpeedIndex: (index: number): void => write('mainlineWalkSpeed', String(index)),
  getGetInfoGuideNum: numberOf('infoGuide'),
  setGetInfoGuideNum: (count: number): void => write('infoGuide', String(count)),
  /** In whole seconds of the server; 0 for a shop that this player never looked at: "player_shop". */
  getShopGetInfoTime: numberOf('shopInfo_'),
  setShopGetInfoTime: (shop: string, seconds: number): void => write(`shopInfo_${shop}`, String(seconds)),
  /** The option that this player took last time at that point of a story, "player_dialogue"; 0 when she never came there. */
  getDialogOptionRecord: numberOf('dialogOption_'),
  setDialogOptionRecord: (place: string, option: number): void => write(`dialogOption_${place}`, String(option)),
  /** By player and season: "player_activity". */
  getIsCheckEasyPassExchange: isOn('easyPassExchange_'),
  setIsCheckEasyPassExchange: (season: string): void => write(`easyPassExchange_${season}`, '1'),
  getFirstGoto: isOn('firstGoto_'),
  setFirstGoto: (id: string | number): void => write(`firstGoto_${id}`, '1'),

  /** Servers that an account has entered from here. */
  getLoginServerIdList: (openId: string): LoginServerEntry[] => readJson(`${openId}_loginServers`) ?? [],
  addLoginServerIdList(openId: string, serverId: number): void {
    const servers = UserLocalStore.getLoginServerIdList(openId);
    if (servers.some((entry) => entry.serverId === serverId)) return;
    write(`${openId}_loginServers`, JSON.stringify([...servers, { serverId }]));
  },
};
