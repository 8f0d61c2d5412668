import { shieldWordRef } from '#data/ref/tables/tables';
import { maskBlockedWords } from '#framework/util/blockedWords';
import { Refusal } from '../handlers';
import { loadRows } from './tables';

const blockedWords = loadRows(shieldWordRef).map(({ name }) => name);

/** Matches the codes of chat emoticons, such as "#12#". */
const FACES = /#\d+#/g;

/** Returns a text that other players will read. Refuses it if it contains a word that the operator has blocked. */
export function requireAllowedText(text: string): string {
  // Remove the emoticons first: `maskBlockedWords` doesn't check texts that contain one.
  if (!maskBlockedWords(text.replace(FACES, ' '), blockedWords).result) throw new Refusal('文字里有不能用的词');
  return text;
}
