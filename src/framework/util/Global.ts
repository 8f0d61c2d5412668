import type { GameConfigReply } from '../config/GameConfig';
import { ELangType } from '../enums/ELangType';

/** Flags of the running client. They outlive a logout; the login and exit roads set what they need. */
export const Global = {
  /** 1 a fresh start, 4 back at the login after a lost connection, 5 reconnected: told to the log. */
  OPEN_FLAG: 1,
  /** The next exit renews the log session. */
  resetSessionId: true,
  /** The game is open: from now on requests cover the screen until they are answered. */
  isShowNetLoading: false,
  isFlumeOpen: true,
  /** The login reply itself brings the server and role lists. */
  isJuHeHouTai: true,
  logGuideId: 0,
  isContinuationTask: false,
  /** The player logged out himself. */
  isAcitveQuit: false,
  isIgnoreLoginAfterLogout: false,
  /** The player left for another account or server. */
  isSwitch: false,
  isChatFiltrateCheck: false,
  /** Log lines are sent one by one, as they come. */
  isLocal: false,
  /** The edition is under review: some features hide. */
  isAudit: false,
  parseRefErr: false,
  /** Told to the log with a script error. */
  lastCloseMediatorName: '',
  isSdkLogin: false,
  isFilterServer: false,
  /** Design tables come encoded. */
  isEncrypt: false,
  isPlayingFire: false,
  showPayTips: false,
  isOpenRecharge: true,
  /** Why nothing can be bought. */
  payReason: '',
  enableGuideDebug: false,
  enableGuide: true,
  isTaskGuide: false,
  isFunGuide: false,
  /** A tab of the main city; 1 is the street of shops. */
  curMainCityTab: 1,
  fzFontName: '',
  WxWsProtocol: 'wss',
  appType: '',
  platformName: '',
  isSimulator: false,
  langType: ELangType.CN as string,
  wxSystemInfo: null as Readonly<Record<string, unknown>> | null,
  /** An edition configuration that the mini-game layer already fetched; used once. */
  gameConfigDataTemp: null as GameConfigReply | null,
};
