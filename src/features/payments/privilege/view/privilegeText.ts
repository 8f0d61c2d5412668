import { Markup } from '#engine/text/markup';
import type { Button } from '#engine/ui/Button';
import type { Label } from '#engine/ui/Label';
import { Day, Minute, Second } from '#framework/constants';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { bindPurchaseButton } from '#kit/view/pack';
import { CmdPayType } from '#protocol/net';
import { PrivilegeProxy } from '../PrivilegeProxy';
import type { SystemPrivilegeRef } from '../PrivilegeRefMgr';
import { FOR_EVER, isLifelong } from '../PrivilegeRules';

/**
 * Remaining days of an active privilege, including the current one. A clock that is up to a minute slow adds no day.
 */
export const daysLeft = (expireTime: number): number =>
  Math.max(1, Math.ceil((expireTime * Second - TimerUtils.serverTime - Minute) / Day));

export const periodOf = ({ days }: SystemPrivilegeRef): string =>
  days === FOR_EVER ? Language.p286 : StringUtil.format(Language.m35, days);

/**
 * Formats the remaining time of the player's privilege, or the duration of the offer. A permanent offer always shows
 * its duration.
 */
export function timeOf(row: SystemPrivilegeRef): string {
  const own = PrivilegeProxy.re.getInfo(row.type);
  if (!own || row.days === FOR_EVER || !PrivilegeProxy.re.isEffectiveByType(row.type)) return periodOf(row);
  return isLifelong(own) ? Language.p286 : StringUtil.format(Language.m34, daysLeft(own.expireTime));
}

export const linesOf = ({ desc }: SystemPrivilegeRef) => Markup.ours(desc.replaceAll('_', '<br>'));

export const sell = (button: Button, vip: Label, { productId, refId }: SystemPrivilegeRef, ordered?: () => void) =>
  bindPurchaseButton(
    button,
    { product: productId, payType: CmdPayType.SystemPrivilege, refId },
    { vip, label: (price) => `${price} ${Language.p118}`, ordered },
  );
