import { markup } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import type { LeafEvent } from '#features/business/building/LeafEvent';
import { FightAttrUtil } from '#features/partners/fight/FightAttrUtil';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { EFnId } from '#framework/enums/EFnId';
import { Country, Gender } from '#framework/enums/talents';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { pushView, submit } from '#kit/view/tap';
import { ShopTalentDialogUI } from '#ui/leafEvent/ShopTalentDialog';

const asked = (what: string) => HtmlTextUtil.color(what, '#22904a');

/** Random event in which a partner runs an errand. The partner's attributes determine the chance of success. */
export class ShopTalentDialog extends view(ShopTalentDialogUI, EFnId.industry)<readonly [event: LeafEvent]> {
  private talent: TalentInfoVO | null = null;

  private get event(): LeafEvent {
    return this.args[0];
  }
  private get candidates(): TalentInfoVO[] {
    return TalentProxy.re.getDispatchScreen(this.event.vo.buildEventRef!.id);
  }

  protected override onInitUI(): void {
    const { boxTalent, btnOnbattle, btnDispatch, listNeed } = this.ui;
    listNeed.renderHandler = (cell: { htmNeed: HtmlBox }, index: number) => {
      cell.htmNeed.html = listNeed.array[index];
    };
    boxTalent.on('click', this, () =>
      pushView(boxTalent, 'TalentAppointmentDispatchDialog', [
        this.candidates,
        ({ refId }) => this.select(TalentProxy.re.getTalentInfoVO(refId)),
      ]),
    );
    btnOnbattle.clickHandler = () => {
      const [best] = this.candidates.sort((a, b) => Number(b.successRate) - Number(a.successRate));
      if (best) this.select(best);
    };
    btnDispatch.clickHandler = () => this.dispatch();
  }

  protected override updateUI(): void {
    const { imgPerson, lbWords, listNeed } = this.ui;
    const { npc, title, country, gender, configType } = this.event.vo.buildEventRef!;
    const { p281, p282, p283, p284 } = Language;
    imgPerson.skin = PathUtil.getPaintingLargeBase(npc);
    lbWords.text = title;
    listNeed.array = [
      ...(country ? [markup`${p281}${asked(Country[country] ?? '')}${p282}`] : []),
      ...(gender ? [markup`${p281}${asked(Gender[gender] ?? '')}${p283}`] : []),
      ...(configType ? [markup`${asked(FightAttrUtil.type2ChineseName(configType))}${p284}`] : []),
    ];
    this.select(null);
  }

  private select(talent: TalentInfoVO | null): void {
    const { ui } = this;
    this.talent = talent;
    const isChosen = talent !== null;
    ui.viewTalent.visible = ui.boxRate.visible = ui.btnDispatch.visible = isChosen;
    ui.imgAdd.visible = ui.btnOnbattle.visible = !isChosen;
    if (!talent) return;
    ui.viewTalent.show(TalentUtil.cardOf(talent));
    ui.lbRate.text = `${TalentProxy.re.isTalentProbability(talent, this.event.vo.buildEventRef!.id)}%`;
  }

  private dispatch(): void {
    const { talent } = this;
    if (!talent) {
      gameHooks.showTips(Language.l27);
      return;
    }
    void submit(this.ui.btnDispatch, () => this.event.complete(talent.talentRefId));
    this.destroy();
  }
}
