import type { GameConfigReply } from '../config/GameConfig';
import { ELangType } from '../enums/ELangType';

/** Run-time flags of the client. They survive a logout: the login and exit procedures reset what they need. */
export const Global = {
  /** How the session began: 1 = fresh start, 4 = login after a lost connection, 5 = reconnected. 2 and 3 are unused. */
  OPEN_FLAG: 1,
  /** If true, the next logout ends the log session, so that later log records get a new session id. */
  resetSessionId: true,
  /** True while the player is in the game. Requests then show the busy overlay until the server responds. */
  isShowNetLoading: false,
  isFlumeOpen: true,
  /** Whether the response to the login check also contains the server list, the player's roles and the notices. */
  isJuHeHouTai: true,
  logGuideId: 0,
  isContinuationTask: false,
  /** Set when the player returns to the login screen. In a browser, the login then loads `GameConfig` again. */
  isAcitveQuit: false,
  isIgnoreLoginAfterLogout: false,
  /** Set when the player switches to another account or server. The next login then logs an app start. */
  isSwitch: false,
  isChatFiltrateCheck: false,
  /**
   * Development mode, set on internal sites by the URL parameter `local`. Log records are sent at once instead of in
   * batches.
   */
  isLocal: false,
  /** True while an app store or mini-game host reviews this edition of the game. Some features are then hidden. */
  isAudit: false,
  parseRefErr: false,
  /** Name of the view that was closed last. Script errors are reported with this name. */
  lastCloseMediatorName: '',
  isSdkLogin: false,
  isFilterServer: false,
  /** Whether the design tables are encoded, so that they must be decoded after loading. */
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
  /** Configuration that a mini game loads before the login. The login uses it once, then sets this to null. */
  gameConfigDataTemp: null as GameConfigReply | null,
};
