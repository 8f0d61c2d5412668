import { GlobalData } from '#data/player/GlobalData';
import { type Markup, markup } from '#engine/text/markup';
import type { HtmlBox } from '#engine/ui/HtmlBox';
import type { TalentInfoVO } from '#features/partners/talent/TalentInfoVO';
import { TalentProxy } from '#features/partners/talent/TalentProxy';
import { TalentUtil } from '#features/partners/talent/TalentUtil';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { Country, Gender, TalentGrowingType } from '#framework/enums/talents';
import type { EventHandlers } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { Language } from '#framework/Language';
import { view } from '#framework/view/view';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { pushView } from '#kit/view/tap';
import { MainlineDispatchPersonViewUI } from '#ui/mainline/MainlineDispatchPersonView';
import { MainlineProxy } from '../MainlineProxy';
import { type StageEvent, StageEventRefMgr } from '../MainlineRefs';
import { MainlineCountdownView } from './MainlineCountdownView';

const PICK_SECONDS = 3;
/** Errand bonuses by kind. `names`: countries, growing types or genders. `text`: key of the text after the name. */
const BONUS_KINDS: Readonly<
  Record<number, readonly [names: Readonly<Record<number, string>>, text: 'p556' | 'p557' | 'p558']>
> = { 1: [Country, 'p556'], 2: [TalentGrowingType, 'p557'], 3: [Gender, 'p558'] };

/** Asks the player which partner to send on an errand of the story. */
export class MainlineDispatchPersonView extends view(
  MainlineDispatchPersonViewUI,
  eOpenRefId.main,
  MainlineCountdownView,
)<readonly [eventId: number, handler: (partner: number) => void]> {
  private chosen: TalentInfoVO | null = null;

  private get event(): StageEvent {
    return StageEventRefMgr.it.getStageEventRefById(this.args[0])!;
  }

  protected override listens(): EventHandlers {
    // Sent when the dialog with the list of partners has closed.
    return { [NotifyName.LEAF_EVENT_HANDLER1]: this.waitForChoice };
  }

  protected override onInitUI(): void {
    super.onInitUI();
    const { boxTalent, listBuff } = this.ui;
    listBuff.renderHandler = (cell: { htmBuff: HtmlBox }, index: number) => {
      cell.htmBuff.html = listBuff.array[index];
    };
    boxTalent.on('click', this, this.choose);
    this.closed = () => this.args[1](this.chosen?.talentRefId ?? 0);
  }

  protected override updateUI(): void {
    const { lbWords, listBuff } = this.ui;
    const { title, buff } = this.event;
    lbWords.text = title;
    listBuff.array = ((buff ?? []) as number[][]).map(describe);
    this.select(null);
    this.waitForChoice();
  }

  /** Starts the countdown if auto-walk is on and the player hasn't chosen a partner. */
  private waitForChoice(): void {
    if (!this.chosen && GlobalData.player.autoForward) this.setCloseTime(PICK_SECONDS);
  }

  private choose(): void {
    this.stopCloseTime();
    const { boxTalent } = this.ui;
    pushView(boxTalent, 'TalentAppointmentDispatchDialog', [
      MainlineProxy.re.getErrandList(this.event),
      ({ refId }) => this.select(TalentProxy.re.getTalentInfoVO(refId)),
    ]);
  }

  private select(talent: TalentInfoVO | null): void {
    const { viewTalent, imgAdd, boxRate, btnOK, lbRate } = this.ui;
    this.chosen = talent;
    viewTalent.visible = boxRate.visible = talent !== null;
    imgAdd.visible = talent === null;
    btnOK.disabled = talent === null;
    if (!talent) return;
    viewTalent.show(TalentUtil.cardOf(talent));
    lbRate.text = `${MainlineProxy.re.getDispatchPowerAndRate(talent.talentRefId, this.event).rate}%`;
  }

  protected override onBtnClose(): void {
    this.chosen = null;
    this.destroy();
  }

  /** Sends the partner who is most likely to succeed. */
  protected override onTimeUp(): void {
    this.chosen = MainlineProxy.re.getErrandList(this.event)[0] ?? null;
    this.destroy();
  }
}

function describe([kind = 0, value = 0, percent = 0]: readonly number[]): Markup {
  const [names, text] = BONUS_KINDS[kind] ?? BONUS_KINDS[1]!;
  const strong = (what: string) => HtmlTextUtil.color(what, '#22904a');
  return markup`${strong(names[value] ?? '')}${Language[text]}${strong(`+${percent}%`)}`;
}
