import { PlayerData } from './PlayerData';

let player: PlayerData | null = null;

/** Data of the logged-in player. */
export const GlobalData = {
  /** True until the player's record is loaded: before the login, and while a new player creates a role. */
  isNew: true,
  /** True after the server has kicked the player: the client must not reconnect automatically. */
  isKick: false,

  /** Before the login, every read returns a new, empty record. */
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
