import { GameConfig } from '../config/GameConfig';
import { host } from '../config/host';
import { gameHooks } from '../hooks';
import { SysLog } from '../log/loggers';
import { Http } from '../net/Http';
import { StringUtil } from './StringUtil';

export interface Checked {
  /** The text may be used. */
  readonly result: boolean;
  /** Without blanks, and with stars for blocked words. */
  readonly msg: string;
}

const FACE = /#\d+#/;
const EMOJI = /[\u{1F300}-\u{1F64F}\u{1F680}-\u{1F6FF}]/u;

/** Looks at what players type before others read it. */
export class InputMgr {
  /** Never rejects: a text that can't be checked doesn't pass. */
  static async msgSecCheck(text: string): Promise<Checked> {
    const words = StringUtil.trim(text);
    if (host.isMiniGame && GameConfig.wordCheckUrl && !(await passesService(words))) {
      return { result: false, msg: words };
    }
    return maskBlockedWords(words, gameHooks.blockedWords());
  }

  static isHaveEmoji(text: string): boolean {
    return EMOJI.test(text);
  }
}

async function passesService(words: string): Promise<boolean> {
  try {
    const reply = await Http.post(GameConfig.wordCheckUrl, { openId: gameHooks.openId(), words });
    return reply?.code === 200 && String(reply.content) === '0';
  } catch (reason) {
    SysLog.error('InputMgr.msgSecCheck exception', reason);
    return false;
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
