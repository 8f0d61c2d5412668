import { shieldWordRef } from '#data/ref/tables/tables';
import { maskBlockedWords } from '#framework/util/blockedWords';
import { Refusal } from '../handlers';
import { loadRows } from './tables';

const blockedWords = loadRows(shieldWordRef).map(({ name }) => name);

/** Returns a text that other players will read. Refuses it if it contains a word that the operator has blocked. */
export function requireAllowedText(text: string): string {
  if (!maskBlockedWords(text, blockedWords).result) throw new Refusal('文字里有不能用的词');
  return text;
}
