import { Language } from '#framework/Language';
import { ErrorCatch } from '../log/ErrorCatch';
import { FlumeClient } from '../log/FlumeClient';
import { LogEvent } from '../log/LogEvent';
import { GameMgr } from '../procedure/GameMgr';
import { talk } from './talk';

/** The last step of every way in. */
export function openGame(): void {
  try {
    GameMgr.it.openGameView();
  } catch (error) {
    askToReload(error);
  }
}

/** The game can't open as this page is. */
export function askToReload(error: unknown): void {
  ErrorCatch.instance.onCaught(error, 'opening the game');
  talk.ask({ content: Language.loadFailed, confirm: reload });
}

export function reload(): void {
  LogEvent.refreshGame();
  FlumeClient.send();
  globalThis.location?.reload();
}
