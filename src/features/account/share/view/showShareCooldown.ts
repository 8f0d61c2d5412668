import type { Node } from '#engine/Node';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import { Second } from '#framework/constants';
import { countdown } from '#framework/time/countdown';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { CmdShareType } from '#protocol/net';
import { WxShareMgr } from '../WxShareMgr';

interface Waiting {
  readonly boxTime: Node;
  readonly lblTime: Label;
}

/** Greys the button while the player can't share, and shows the remaining cooldown. */
export function showShareCooldown({ boxTime, lblTime }: Waiting, button: Button, kind: CmdShareType): void {
  const { done, max, free } = WxShareMgr.it.stateOf(kind);
  countdown(button, free, (left) => {
    boxTime.visible = left > Second;
    lblTime.text = TimerUtils.leftTime(left, 'hh:mm:ss');
    button.gray = done >= max || boxTime.visible;
  });
}
