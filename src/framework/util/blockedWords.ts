export interface TextCheck {
  /** True if the text may be used. */
  readonly result: boolean;
  /** The text to use, with blocked words replaced by asterisks. */
  readonly msg: string;
  /** Error message if the external word-check service rejected the text or failed. Not set for `blocked` words. */
  readonly fault?: string;
}

const FACE = /#\d+#/;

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
