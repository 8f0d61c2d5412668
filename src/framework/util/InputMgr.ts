import { GameConfig } from '../config/GameConfig';
import { host } from '../config/host';
import { gameHooks } from '../hooks';
import { Language } from '../Language';
import { SysLog } from '../log/loggers';
import { Http } from '../net/Http';
import { StringUtil } from './StringUtil';

export interface TextCheck {
  /** True if the text may be used. */
  readonly result: boolean;
  /** The text to use, with blocked words replaced by asterisks. */
  readonly msg: string;
  /** Error message if the word-check service rejected the text or failed. Not set for blocked words. */
  readonly fault?: string;
}

const FACE = /#\d+#/;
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

/** Replaces blocked words by asterisks. Texts with the code of a chat emoticon, such as "#12#", are not checked. */
export function maskBlockedWords(text: string, blocked: readonly string[]): TextCheck {
  if (FACE.test(text)) return { result: true, msg: text };
  let msg = text;
  for (const word of blocked) {
    const plain = word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
    if (plain) msg = msg.replace(new RegExp(plain, 'gi'), '*'.repeat(word.length));
  }
  return { result: msg === text, msg };
}
