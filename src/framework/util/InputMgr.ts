import { GameConfig } from '../config/GameConfig';
import { host } from '../config/host';
import { gameHooks } from '../hooks';
import { Language } from '../Language';
import { SysLog } from '../log/loggers';
import { Http } from '../net/Http';
import { maskBlockedWords, type TextCheck } from './blockedWords';
import { StringUtil } from './StringUtil';

const EMOJI = /[\u{1F300}-\u{1F64F}\u{1F680}-\u{1F6FF}]/u;

/** Checks text that a player enters, before other players can read it. */
export class InputMgr {
  /** Removes spaces and looks for blocked words. If the word-check service fails, the text counts as not allowed. */
  static async msgSecCheck(text: string): Promise<TextCheck> {
    const words = StringUtil.trim(text);
    const fault = host.isMiniGame && GameConfig.wordCheckUrl ? await askService(words) : '';
    if (fault) return { result: false, msg: words, fault };
    return maskBlockedWords(words, gameHooks.blockedWords());
  }

  static isHaveEmoji(text: string): boolean {
    return EMOJI.test(text);
  }
}

/** Asks the word-check service of the mini-game host. Returns an error message, or "" if the text is allowed. */
async function askService(words: string): Promise<string> {
  try {
    const reply = await Http.post(GameConfig.wordCheckUrl, { openId: gameHooks.openId(), words });
    return reply?.code === 200 && String(reply.content) === '0' ? '' : Language.p536;
  } catch (reason) {
    SysLog.error('InputMgr.msgSecCheck exception', reason);
    return Language.networkFailed;
  }
}
