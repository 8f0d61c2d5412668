import type { Player } from '../Player';
import { defineRoundState } from './activity/memory';
import type { Round } from './activity/parts';

interface WinnerListOptions<W> {
  /** `most`: maximum number of wins in the list. `looksOn`: whether the player is sent new wins at once. */
  readonly most: number;
  looksOn(player: Player): boolean;
  tell(player: Player, won: W, last: readonly W[]): void;
}

/** Defines an activity's list of the latest lottery wins, which all players of a server share. */
export function defineWinnerList<W extends object>(name: string, { looksOn, most, tell }: WinnerListOptions<W>) {
  const board = defineRoundState(name, (): { last: W[] } => ({ last: [] }));
  return {
    of: (round: Round): readonly W[] => board(round.player, round).last,
    add(round: Round, won: W): void {
      const { player } = round;
      const own = board(player, round);
      own.last = [...own.last, won].slice(-most);
      for (const other of player.world.online())
        if (other.record.serverId === player.record.serverId && looksOn(other)) tell(other, won, own.last);
    },
  };
}
