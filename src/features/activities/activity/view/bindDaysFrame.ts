import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { TimerUtils } from '#framework/util/TimerUtils';
import type { NamedClaim } from '#kit/cell/ClaimRow';
import type { Pack } from '#kit/view/pack';
import type { DaysUI } from '#ui/frame/days';
import type { DynamicActivityVO } from '../DynamicActivityVO';
import { bindDayPages } from './bindDayPages';

type UI = Pick<
  DaysUI,
  'boxClaims' | 'imgBanner' | 'imgProgress' | 'lbProgress' | 'listClaim' | 'listDay' | 'listPack' | 'listTag'
>;

/** Tab of a day. Lists either rewards to claim (`claims`) or packs to buy (`packs`). */
interface Page {
  readonly name: string | undefined;
  readonly claims?: readonly NamedClaim[];
  readonly packs?: readonly Pack[];
  readonly banner?: string;
}

/** Current day of an activity. Day 1 is the day on which it opened. */
export const activityDay = ({ openTime }: DynamicActivityVO): number => TimerUtils.getStartDay(openTime);

/** Shows an activity's rewards and packs, with tabs for each day. Returns a function that refreshes them. */
export function bindDaysFrame(
  ui: UI,
  record: { readonly activity: DynamicActivityVO },
  pages: (day: number) => readonly Page[],
): () => void {
  const { boxClaims, imgBanner, imgProgress, lbProgress, listClaim, listDay, listPack, listTag } = ui;
  const show = ({ banner, claims = [], packs }: Page): void => {
    if (banner) imgBanner.skin = banner;
    boxClaims.visible = !packs;
    listPack.visible = !!packs;
    listClaim.array = [...claims];
    listPack.array = [...(packs ?? [])];
    imgProgress.value = claims.filter(({ state }) => state === 'done').length / Math.max(1, claims.length);
    lbProgress.text = `${Math.floor(imgProgress.value * 100)}%`;
  };
  return bindDayPages(listDay, listTag, {
    count: listDay.repeatX,
    today: () => activityDay(record.activity),
    pages: (day) =>
      pages(day).map((page) => ({
        name: page.name ?? '',
        isReady: !!page.claims?.some(({ state }) => state === 'ready'),
        isDone: !!page.claims?.every(({ state }) => state === 'done') || !!page.packs?.every(({ left }) => left === 0),
        show: () => show(page),
      })),
    refuse: () => gameHooks.showTips(Language.dayToCome),
    areAlike: true,
  });
}
