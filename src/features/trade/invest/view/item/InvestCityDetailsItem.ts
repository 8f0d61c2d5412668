import { colour } from '#assets/art/tokens';
import { serverName } from '#features/contests/rank/serverName';
import { Language } from '#framework/Language';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { pushView } from '#kit/view/tap';
import { InvestCityDetailsItemUI } from '#ui/invest/item/InvestCityDetailsItem';
import type { InvestPointInfoVO } from '../../InvestPointInfoVO';
import { InvestProxy } from '../../InvestProxy';
import type { InvestPointRef } from '../../InvestRefMgr';
import { InvestUtils } from '../../InvestUtils';
import { goodsOfPoint } from '../goods';
import { FLAG_SKINS } from './InvestCityItem';

/**
 * Icon and colour that show who holds a map point: the player, an attacker of the player, a guild member or another
 * player.
 */
function holderMark({ isMine, isOfGuild, playerInfo }: InvestPointInfoVO): readonly [picture: string, colour: string] {
  if (isMine) return [FLAG_SKINS.mine, '#7aacea'];
  if (playerInfo!.hostility) return ['ui/kit/icon/duel.png', '#e05b5b'];
  return isOfGuild ? [FLAG_SKINS.guild, '#51c95c'] : ['', colour.ink];
}

/** Map point in the dialog about a town, with its holder and output. */
export class InvestCityDetailsItem extends InvestCityDetailsItemUI {
  set dataSource(ref: InvestPointRef) {
    this.show(ref);
  }

  private show(ref: InvestPointRef): void {
    const point = InvestProxy.re.getPointInfoVO(ref.refId);
    const isHeld = !!point?.playerInfo;
    this.lblPointName.text = ref.name;
    this.imgBg.skin = `ui/kit/${isHeld ? 'card' : 'tray'}.png`;
    this.boxHave.visible = isHeld;
    this.boxNone.visible = !isHeld;
    if (isHeld) this.showHolder(point);
    this.imgOutput.skin = goodsOfPoint(ref.refId).getItemIcon();
    this.lblOutput.text = `+${InvestUtils.investOutput(ref.refId)}${Language.hx58}`;
    this.clickHandler = () => {
      if (!point?.playerInfo) pushView(this, 'InvestOccupy', ref);
      else pushView(this, point.isMine ? 'InvestMyPoint' : 'InvestRepel', point);
    };
  }

  private showHolder(point: InvestPointInfoVO): void {
    const { playerName, serverId } = point.playerInfo!;
    const [first] = point.teamInfo?.talents ?? [];
    const [mark, tint] = holderMark(point);
    this.imgCharacter.skin = first ? PathUtil.getPaintingHeadBg(first) : '';
    this.imgMark.skin = mark;
    this.lblName.text = playerName;
    this.lblName.color = tint;
    this.lblServer.text = `[${serverName(serverId)}]`;
    this.lblServer.color = tint;
    this.lblOperate.text = MathUtil.brief(point.getOperate());
    this.lblCoin.text = MathUtil.brief(point.coin);
  }
}
