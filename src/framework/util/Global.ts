import type { GameConfigReply } from '../config/GameConfig';
import { ELangType } from '../enums/ELangType';

/** Run-time flags of the client. They survive a logout: the login and exit procedures reset what they need. */
export const Global = {
  /**
   * How this session began, for log events: 1 = fresh start, 4 = back at the login after a lost connection, 5 =
   * reconnected.
   */
  OPEN_FLAG: 1,
  /** The next exit to the login ends the log session, so that a new session id is created. */
  resetSessionId: true,
  /** True while the player is in the game: requests then show the loading overlay until they are answered. */
  isShowNetLoading: false,
  isFlumeOpen: true,
  /** The login check also returns the server list, the player's roles and the notices. */
  isJuHeHouTai: true,
  logGuideId: 0,
  isContinuationTask: false,
  /** Set on every exit to the login. In a browser, the login then loads the edition configuration again. */
  isAcitveQuit: false,
  isIgnoreLoginAfterLogout: false,
  /** Set when the player leaves for another account or server: the next login logs a device activation. */
  isSwitch: false,
  isChatFiltrateCheck: false,
  /**
   * Development mode, set on internal sites by the URL parameter `local`. Log records are sent at once instead of in
   * batches.
   */
  isLocal: false,
  /** The edition is under review by an app store or mini-game host: some features are hidden. */
  isAudit: false,
  parseRefErr: false,
  /** Name of the view that was closed last, also logged with script errors. */
  lastCloseMediatorName: '',
  isSdkLogin: false,
  isFilterServer: false,
  /** Design tables are encoded and must be decoded after loading. */
  isEncrypt: false,
  isPlayingFire: false,
  showPayTips: false,
  isOpenRecharge: true,
  /** Message shown to the player when purchases are disabled by `isOpenRecharge`. */
  payReason: '',
  enableGuideDebug: false,
  enableGuide: true,
  isTaskGuide: false,
  isFunGuide: false,
  /** Selected tab of the main city, see `MainCityTab`; 1 is the street of shops. */
  curMainCityTab: 1,
  fzFontName: '',
  WxWsProtocol: 'wss',
  appType: '',
  platformName: '',
  isSimulator: false,
  langType: ELangType.CN as string,
  wxSystemInfo: null as Readonly<Record<string, unknown>> | null,
  /** Edition configuration that the mini-game start-up has already fetched. The login uses it once and clears it. */
  gameConfigDataTemp: null as GameConfigReply | null,
};
