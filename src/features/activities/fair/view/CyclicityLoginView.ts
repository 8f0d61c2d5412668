import { ItemUtils } from '#data/item/ItemUtils';
import type { Node } from '#engine/Node';
import { CyclicityType } from '#framework/enums/activities';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import { confirmCost } from '#kit/view/ask';
import { submit } from '#kit/view/tap';
import { CyclicityLoginVIewUI } from '#ui/fair/CyclicityLoginVIew';
import { CyclicityActivityProxy } from '../CyclicityActivityProxy';
import { loginRewardState } from '../CyclicityRules';
import { FairPage } from './FairPage';

type Day = ReturnType<typeof days>[number];

const days = () => CyclicityActivityProxy.re.info?.days ?? [];

/** Page of the fair with rewards for login days. Players who missed days can buy the next reward. */
export class CyclicityLoginView extends view(CyclicityLoginVIewUI, 0, FairPage) {
  static override readonly NAME: string = 'CyclicityLoginView';
  protected readonly kind = CyclicityType.login;

  override byTabChanged(): void {
    super.byTabChanged();
    const first = days().findIndex((day) => stateOf(day) === 'ready');
    if (first >= 0) this.ui.list.scrollTo(first);
  }

  protected override show(): void {
    this.ui.list.array = days().map((day) => this.goalOf(day));
  }

  private goalOf(row: Day): NamedClaim {
    const { re } = CyclicityActivityProxy;
    const state = stateOf(row);
    const button = this.buttonOf(row);
    return {
      label: row.desc,
      state: state === 'ready' || state === 'done' ? state : 'open',
      now: Math.min(re.info!.loginDays, row.days),
      goal: row.days,
      rewards: ItemUtils.design2itemList(row.reward),
      openLabel: Language.p821,
      ...(button && { button }),
      take: () => re.sendCyclicityActivityTakeLoginReward(row.days, false),
    };
  }

  private buttonOf(row: Day): NamedClaim['button'] {
    const state = stateOf(row);
    if (state === 'missed')
      return { label: Language.p821, skin: 'ui/kit/smallCoral.png', tap: (control) => void this.makeUp(row, control) };
    if (state !== 'later') return undefined;
    return {
      label: Language.t6,
      isPale: true,
      tap: () => gameHooks.showTips(StringUtil.format(Language.y84, row.days)),
    };
  }

  private async makeUp({ days: day }: Day, control: Node): Promise<void> {
    const { re } = CyclicityActivityProxy;
    const price = ItemUtils.design2itemList(re.activity?.giftIcon).slice(0, 1);
    if (await confirmCost(price, Language.y44))
      await submit(control, () => re.sendCyclicityActivityTakeLoginReward(day, true));
  }
}

function stateOf({ days }: Day) {
  const { info, today } = CyclicityActivityProxy.re;
  return loginRewardState(days, { ...info!, today });
}
