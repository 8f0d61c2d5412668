import { GameConfig } from '../config/GameConfig';
import { host } from '../config/host';
import { gameHooks } from '../hooks';
import { Language } from '../Language';
import { SysLog } from '../log/loggers';
import { Http } from '../net/Http';
import { StringUtil } from './StringUtil';

export interface Checked {
  /** The text may be used. */
  readonly result: boolean;
  /** Without blanks, and with stars for blocked words. */
  readonly msg: string;
  /** Why not, where it is more than a blocked word. */
  readonly fault?: string;
}

const FACE = /#\d+#/;
const EMOJI = /[\u{1F300}-\u{1F64F}\u{1F680}-\u{1F6FF}]/u;

/** Looks at what players type before others read it. */
export class InputMgr {
  /** Never rejects: a text that can't be checked doesn't pass. */
  static async msgSecCheck(text: string): Promise<Checked> {
    const words = StringUtil.trim(text);
    const fault = host.isMiniGame && GameConfig.wordCheckUrl ? await askService(words) : '';
    if (fault) return { result: false, msg: words, fault };
    return maskBlockedWords(words, gameHooks.blockedWords());
  }

  static isHaveEmoji(text: string): boolean {
    return EMOJI.test(text);
  }
}

/** What speaks against the words; nothing when they pass. */
async function askService(words: string): Promise<string> {
  try {
    const reply = await Http.post(GameConfig.wordCheckUrl, { openId: gameHooks.openId(), words });
    return reply?.code === 200 && String(reply.content) === '0' ? '' : Language.p536;
  } catch (reason) {
    SysLog.error('InputMgr.msgSecCheck exception', reason);
    return Language.networkFailed;
  }
}

/** Chat faces are written as numbers between "#" and are not looked into. */
export function maskBlockedWords(text: string, blocked: readonly string[]): Checked {
  if (FACE.test(text)) return { result: true, msg: text };
  let msg = text;
  for (const word of blocked) {
    const plain = word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
    if (plain) msg = msg.replace(new RegExp(plain, 'gi'), '*'.repeat(word.length));
  }
  return { result: msg === text, msg };
}
