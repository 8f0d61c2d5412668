import { GameConfig } from '#framework/config/GameConfig';
import { WindowMgr } from '#framework/config/WindowMgr';
import { FlumeClient } from '../log/FlumeClient';
import { Localization } from './Localization';

/** Detects the edition (the game's version for one market) and its service URLs. Call this before logging anything. */
export function setUpEdition(): void {
  if (GameConfig.urls) return;
  GameConfig.getGameUrl(WindowMgr.ins().urlParams);
  Localization.init();
  const [main = '', backup = ''] = GameConfig.logCollector;
  FlumeClient.setUrl(main, backup);
}
