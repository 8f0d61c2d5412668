import { Language } from '#framework/Language';
import { bindTabs } from '#kit/view/bindTabs';
import { type CmdSharePlayerVO, CmdShareType } from '#protocol/net';
import type { InvitesUI } from '#ui/frame/invites';
import { WxShareMgr, WxShareTaskType } from '../WxShareMgr';

const KINDS = [
  { kind: WxShareTaskType.SFLevel, label: () => Language.c52 },
  { kind: WxShareTaskType.Money, label: () => Language.p541 },
  { kind: WxShareTaskType.VIP, label: () => Language.c53 },
];
/** Empty cells fill the friend list up to this number of cells. One more empty cell always follows. */
const MIN_CELLS = 4;

/** Sets up the list of invited friends and the tabs with their tasks. Returns a function that refreshes both. */
export function bindInvites(ui: InvitesUI, badge: (kind: WxShareTaskType) => string): () => void {
  let shown = WxShareTaskType.SFLevel;
  const showTasks = (): void => {
    ui.listTask.array = WxShareMgr.it.getTaskRefs(shown);
  };
  bindTabs(ui.listTitle, KINDS, {
    label: ({ label }) => label(),
    badge: ({ kind }) => badge(kind),
    select({ kind }) {
      shown = kind;
      showTasks();
    },
  });
  const showArrows = bindArrows(ui);
  return () => {
    const { invitees } = WxShareMgr.it;
    const free = Math.max(MIN_CELLS - invitees.length, 0) + 1;
    const places: (CmdSharePlayerVO | null)[] = [...invitees, ...Array<null>(free).fill(null)];
    ui.list.array = places;
    showArrows();
    ui.lblNum.text = invitees.length + Language.c51;
    const { done, max } = WxShareMgr.it.stateOf(CmdShareType.FriendShare);
    ui.lblInviteNum.text = `${Math.min(done, max)}/${max}`;
    showTasks();
  };
}

/**
 * Sets up the two arrow buttons that scroll the friend list. Each arrow is hidden when the list can't scroll further in
 * its direction. Returns a function that updates the arrows.
 */
function bindArrows({ list, btnLeft, btnRight }: Pick<InvitesUI, 'list' | 'btnLeft' | 'btnRight'>): () => void {
  const { scrollBar } = list;
  const show = (): void => {
    btnLeft.visible = scrollBar.value > scrollBar.min;
    btnRight.visible = scrollBar.value < scrollBar.max;
  };
  scrollBar.on('change', list, show);
  btnLeft.clickHandler = () => list.tweenTo(list.startIndex - 1);
  btnRight.clickHandler = () => list.tweenTo(list.startIndex + 1);
  return show;
}
