import type { Player } from '../Player';
import { rememberTogether } from './remember';

interface Board<W> {
  /** So many are told; who comes later reads the last of them. */
  readonly most: number;
  looksOn(player: Player): boolean;
  tell(player: Player, won: W, last: readonly W[]): void;
}

/** Who won what lately, on one street: `wins.add(player, won)`. Those who look on hear of it at once. */
export function winners<W extends object>(name: string, { looksOn, most, tell }: Board<W>) {
  const board = rememberTogether(name, (): { last: W[] } => ({ last: [] }));
  return {
    of: (player: Player): readonly W[] => board(player).last,
    add(player: Player, won: W): void {
      const own = board(player);
      own.last = [...own.last, won].slice(-most);
      for (const other of player.world.online())
        if (other.record.serverId === player.record.serverId && looksOn(other)) tell(other, won, own.last);
    },
  };
}
