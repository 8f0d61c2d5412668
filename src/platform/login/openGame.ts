import { Language } from '#framework/Language';
import { ErrorCatch } from '../log/ErrorCatch';
import { FlumeClient } from '../log/FlumeClient';
import { LogEvent } from '../log/LogEvent';
import { GameMgr } from '../procedure/GameMgr';
import { talk } from './talk';

/** Opens the game after loading has finished. On an error, asks the player to reload the page. */
export function openGame(): void {
  try {
    GameMgr.it.openGameView();
  } catch (error) {
    askToReload(error);
  }
}

/** Reports an error that prevents the game from opening, and asks the player to reload the page. */
export function askToReload(error: unknown): void {
  ErrorCatch.instance.onCaught(error, 'opening the game');
  talk.ask({ content: Language.loadFailed, confirm: reload });
}

/** Sends the waiting log entries, then reloads the page. */
export function reload(): void {
  LogEvent.refreshGame();
  FlumeClient.send();
  globalThis.location?.reload();
}
