import { GameConfig } from '#framework/config/GameConfig';
import { WindowMgr } from '#framework/config/WindowMgr';
import { FlumeClient } from '../log/FlumeClient';
import { Localization } from './Localization';

/**
 * Detects the game's edition (its version for one market) from the page address, and sets the URLs of its services.
 * Must run before the first log record is sent.
 */
export function setUpEdition(): void {
  if (GameConfig.urls) return;
  GameConfig.getGameUrl(WindowMgr.ins().urlParams);
  Localization.init();
  const [main = '', backup = ''] = GameConfig.logCollector;
  FlumeClient.setUrl(main, backup);
}
