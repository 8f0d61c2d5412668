/*
 * Shows another player's line-up as cards, with details of the selected partner. `updateUI`
 * requests the line-up, sorts it into `partners` and calls `show`, which fills the list and
 * selects the first card. The selection then leads to `choose`, which fills in the details.
 */
import { ItemVO } from '#data/item/ItemVO';
import type { Label } from '#engine/ui/Label';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { eImgTalentBg } from '#framework/enums/talents';
import { Language } from '#framework/Language';
import { longToNumber } from '#framework/util/longToNumber';
import { MathUtil } from '#framework/util/MathUtil';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import type { PartnerCardData } from '#kit/cell/PartnerCard';
import type { ItemBox } from '#kit/item/ItemBox';
import type { CmdOtherTalentVO } from '#protocol/net';
import { OtherBattleTalentDialogUI } from '#ui/friend/OtherBattleTalentDialog';
import { FriendProxy } from '../FriendProxy';

const rowOf = (talent: CmdOtherTalentVO) => TalentRefMgr.it.getTalentRefById(talent.talentRefId);
/** Quality of a partner. If the server sends 0, the partner still has the initial quality from the design tables. */
const qualityOf = (talent: CmdOtherTalentVO): number => talent.order || (rowOf(talent)?.order ?? 0);
const brief = (value: number | bigint): string => MathUtil.brief(longToNumber(value));

/** Partners in another player's line-up, with their vehicles and pets. */
export class OtherBattleTalentDialog extends view(OtherBattleTalentDialogUI)<
  readonly [playerId: number, serverId?: number]
> {
  /**
   * Strongest first. The selected index of the list points into this array, so both must keep the
   * same order.
   */
  private partners: readonly CmdOtherTalentVO[] = [];

  protected override onInitUI(): void {
    const { list, listFact } = this.ui;
    list.selectEnable = true;
    // An index of -1 finds no partner, so `choose` gets undefined and hides the details.
    list.selectHandler = (index: number) => this.choose(this.partners[index]);
    listFact.renderHandler = ({ lbKey, lbValue }: Record<'lbKey' | 'lbValue', Label>, index: number) => {
      // Each item is a pair of name and value, as `choose` builds them.
      [lbKey.text, lbValue.text] = listFact.getItem(index)!;
    };
  }

  protected override updateUI(): void {
    const { args } = this;
    // Hides the details of the previous partner while the new line-up loads.
    this.ui.boxPartner.visible = false;
    void FriendProxy.re.sendOtherBattleTalent(...args).then(({ power, talent, canBattleCount }) => {
      if (this.args !== args || this.ui.destroyed) return;
      // `sort` reorders in place, so it works on a copy and leaves the response as it was.
      this.partners = [...talent].sort((a, b) => longToNumber(b.power) - longToNumber(a.power));
      this.show(Language.Lang.l20 + brief(power), `${talent.length}/${canBattleCount}`);
    });
  }

  private show(power: string, count: string): void {
    const { ui } = this;
    ui.lbTotal.text = power;
    ui.lbCount.text = count;
    ui.boxNone.visible = this.partners.length === 0;
    // Cards get a quality one higher than the partner's own: 0 becomes 1, and 3 becomes 4.
    ui.list.array = this.partners.map(
      (partner): PartnerCardData => ({
        talentId: partner.talentRefId,
        name: rowOf(partner)?.name ?? '',
        quality: qualityOf(partner) + 1,
        level: partner.level,
        stars: partner.star,
      }),
    );
    // Passing through -1 makes the next line a change of index even if 0 was selected before.
    // Without it, the details of the old line-up could remain.
    ui.list.selectedIndex = -1;
    ui.list.selectedIndex = this.partners.length > 0 ? 0 : -1;
    // Without partners the index stays at -1, so the details are cleared directly.
    if (this.partners.length === 0) this.choose(undefined);
  }

  private choose(partner: CmdOtherTalentVO | undefined): void {
    const { ui } = this;
    ui.boxPartner.visible = partner !== undefined;
    const { vehicle, pet } = partner ?? {};
    showItem(ui.vehicle, ui.lbVehicle, vehicle, Language.languageFriend.noVehicle);
    showItem(ui.pet, ui.lbPet, pet, Language.languageFriend.noPet);
    // A missing pet and a break level of 0 both hide the stars.
    ui.petStars.visible = Boolean(pet?.breakLevel);
    ui.petStars.setData(pet?.breakLevel ?? 0);
    // Must follow `showItem`, which replaces the whole text of the label.
    if (pet) ui.lbPet.text += ` ${pet.injectionLevel}${Language.p908}`;
    // The lines above also run without a partner, to empty the vehicle and pet boxes. The rest
    // needs one.
    if (!partner) return;
    const row = rowOf(partner);
    // A quality that has no background of its own gets the one of entry 1.
    ui.imgGround.skin = PathUtil.getPageBg(eImgTalentBg[qualityOf(partner)] ?? eImgTalentBg[1]!);
    ui.imgTalent.skin = PathUtil.getPaintingLargeBg({ talentId: partner.talentRefId });
    ui.lbName.text = row?.name ?? '';
    ui.stars.setData(partner.star);
    ui.listFact.array = [
      [Language.languageFriend.level, `${partner.level}`],
      [Language.y50, brief(partner.power)],
      [Language.p404, brief(partner.ope)],
    ];
  }
}

interface Companion {
  readonly itemRefId: number;
  readonly level: number;
}

/**
 * Fills one box and its label. Without a companion, the box gets no data and the label shows
 * `none`; with one of level 5, the label shows "LV.5".
 */
function showItem(box: ItemBox, label: Label, companion: Companion | null | undefined, none: string): void {
  box.showTipsEnable = false;
  box.dataSource = companion ? new ItemVO(companion.itemRefId, 1) : null;
  label.text = companion ? `LV.${companion.level}` : none;
}
