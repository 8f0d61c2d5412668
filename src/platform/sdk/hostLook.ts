import { Image } from '#engine/ui/Image';
import { Label } from '#engine/ui/Label';
import { GameConfig } from '#framework/config/GameConfig';
import { host } from '#framework/config/host';
import { Global } from '#framework/util/Global';
import { LayerMgr } from '#framework/view/LayerMgr';
import { safeArea } from '#framework/view/safeArea';

/** Host's menu on a usual phone, in design pixels. `BELOW` is the free space below the menu. */
const MENU = { top: 52, right: 14, width: 174, height: 64 };
const BELOW = 20;

/** Makes a tester's browser page look like the mini-game host, with the host's menu in the corner. */
export function simulateMiniGameHost(): void {
  host.isMiniGame = true;
  Global.WxWsProtocol = GameConfig.isWss ? 'wss' : 'ws';
  safeArea.top = MENU.top + MENU.height + BELOW;
  const menu = LayerMgr.it.topLayer.addChild(new Image());
  menu.skin = 'ui/kit/plate.png';
  menu.size(MENU.width, MENU.height);
  menu.top = MENU.top;
  menu.right = MENU.right;
  const dots = menu.addChild(new Label());
  dots.role = 'overlay';
  dots.text = '•••　◉';
  dots.align = 'center';
  dots.valign = 'middle';
  dots.size(MENU.width, MENU.height);
}
