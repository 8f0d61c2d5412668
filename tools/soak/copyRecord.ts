import type { Player } from '#world/Player';

interface Mail {
  readonly title: string;
  readonly content: string;
  readonly attachment: string;
  readonly state: number;
}

/** Copies the player's saved data. Sorts the texts of in-game mails by title, because mails can arrive in any order. */
export function copyRecord({ record }: Player): object {
  const { email, ...features } = record.features as { readonly email?: { readonly letters: readonly Mail[] } };
  const mails: Record<string, string[]> = {};
  for (const { title, content, attachment, state } of email?.letters ?? [])
    (mails[title] ??= []).push([content, attachment.split(',').sort(), state].join());
  for (const texts of Object.values(mails)) texts.sort();
  return JSON.parse(JSON.stringify({ ...record, features, mails }));
}
