import { GameConfig } from '#framework/config/GameConfig';
import { WindowMgr } from '#framework/config/WindowMgr';
import { FlumeClient } from '../log/FlumeClient';
import { Localization } from './Localization';

/** Settles what the address says about this run: its edition and its services. Before the first report is sent. */
export function setUpEdition(): void {
  if (GameConfig.urls) return;
  GameConfig.getGameUrl(WindowMgr.ins().urlParams);
  Localization.init();
  const [main = '', backup = ''] = GameConfig.logCollector;
  FlumeClient.setUrl(main, backup);
}
