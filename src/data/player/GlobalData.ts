import { PlayerData } from './PlayerData';

let player: PlayerData | null = null;

/** Who plays. */
export const GlobalData = {
  /** No player has entered since the start or the last logout. */
  isNew: true,
  /** The server sent the player away: the connection must not come back by itself. */
  isKick: false,

  /** Before the login an empty record, each time a new one. */
  get player(): PlayerData {
    return player ?? new PlayerData();
  },

  set player(value: PlayerData) {
    GlobalData.isNew = false;
    player = value;
  },

  dispose(): void {
    GlobalData.isNew = true;
    GlobalData.isKick = false;
    player = null;
  },
};
