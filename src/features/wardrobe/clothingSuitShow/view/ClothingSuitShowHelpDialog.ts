import { ClothingSuitRefMgr } from '#features/wardrobe/dress/DressRefs';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { RPPath } from '#framework/enums/RPPath';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { retryRequest } from '#framework/net/retryRequest';
import { view } from '#framework/view/view';
import type { RowButton } from '#kit/cell/PersonRow';
import { bindTabs } from '#kit/view/bindTabs';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdClothingSuitShowChooseInfo, CmdClothingSuitShowHelp } from '#protocol/net';
import { ClothingSuitShowHelpDialogUI } from '#ui/clothingSuitShow/ClothingSuitShowHelpDialog';
import { fashionShowCtrl } from '../badges';
import { ClothingSuitShowProxy } from '../ClothingSuitShowProxy';
import { suitTypeName } from '../SuitShowRefs';
import { incomeRate } from '../SuitShowRules';
import type { SuitRow } from './item/ClothingSuitShowThemeItem';

interface Page {
  readonly title: string;
  readonly words: readonly [string, string];
  readonly empty: string;
  readonly badge?: string;
  rows(): SuitRow[];
}

const {
  ClothingSuitShowHelpInfo,
  ClothingSuitShowAskForHelp,
  ClothingSuitShowHelpOperate,
  ClothingSuitShowHelpChangeBc,
  ClothingSuitShowGlobalInfoChangeBc,
} = CmdCode;
const UPDATE_EVENTS = [
  ClothingSuitShowHelpInfo,
  ClothingSuitShowAskForHelp,
  ClothingSuitShowHelpOperate,
  ClothingSuitShowHelpChangeBc,
] as const;

/** Dialog to borrow suits from other players, and to answer their requests to borrow the player's suits. */
export class ClothingSuitShowHelpDialog extends view(ClothingSuitShowHelpDialogUI, eOpenRefId.fashionShow) {
  private page: Page | null = null;
  private readonly pages: readonly Page[] = [
    {
      title: Language.assistTagName[0],
      words: [Language.x15, Language.x16],
      empty: Language.xf76,
      rows: () => ClothingSuitShowProxy.re.getClothingSuitShowBO().chooseInfo.flatMap(offerRow),
    },
    {
      title: Language.assistTagName[1],
      words: [Language.x17, Language.x18],
      empty: Language.xf77,
      badge: fashionShowCtrl.path(RPPath.Clothing_Suit_Borrow),
      rows: () => ClothingSuitShowProxy.re.getClothingSuitShowBO().receive.flatMap(wishRow),
    },
  ];

  protected override listens(): EventHandlers {
    // When the theme changes, all borrowed suits return to their owners: reload the offers and requests.
    return { ...onAny(UPDATE_EVENTS, this.updateUI), [ClothingSuitShowGlobalInfoChangeBc]: loadRequests };
  }

  protected override onInitUI(): void {
    bindTabs(this.ui.tab, this.pages, {
      label: ({ title }) => title,
      badge: ({ badge }) => badge,
      select: (page) => {
        this.page = page;
        this.updateUI();
      },
    });
    loadRequests();
  }

  protected override updateUI(): void {
    const { ui, page } = this;
    if (!page) return;
    const rows = page.rows();
    [ui.labDesc1.text, ui.labDesc2.text] = page.words;
    ui.listItem.array = rows;
    ui.imgTip.text = page.empty;
  }

  /** Clears the badge for new requests, even if the player didn't answer any. */
  protected override onClose(): void {
    ClothingSuitShowProxy.re.getClothingSuitShowBO().isAsked = false;
    fashionShowCtrl.check();
  }
}

const loadRequests = (): void => void retryRequest(ClothingSuitShowProxy.re.sendCmdClothingSuitShowHelpInfoReqMsg, 2);

/** List row for a suit, with the name of its lender or borrower. Returns no row until the running theme is known. */
function rowOf(suitRefId: number, name: string): SuitRow[] {
  const suit = ClothingSuitRefMgr.it.getClothingSuitRefById(suitRefId);
  const running = ClothingSuitShowProxy.re.getClothingSuitShowBO().getCurClothingSuitShowRef();
  if (!suit || !running) return [];
  return [
    {
      suit,
      kind: suitTypeName(suit.suitTypeRefId),
      minute: `${incomeRate(running, suit.clothingSuitShowBuff)}`,
      note: name,
    },
  ];
}

type Tap = RowButton['tap'];
const disabledButton = (label: string): SuitRow['agree'] => ({ label, gray: true, tap() {} });

function offerRow({ targetId, targetName, suitRefId }: CmdClothingSuitShowChooseInfo): SuitRow[] {
  const state = ClothingSuitShowProxy.re.getClothingSuitShowBO().isRequestClothingSuit(targetId, suitRefId);
  const agree = state
    ? disabledButton(state === 'agreed' ? Language.x13 : Language.x12)
    : {
        label: Language.borrow,
        tap: ((control) =>
          void submit(control, () =>
            ClothingSuitShowProxy.re.sendCmdClothingSuitShowAskForHelpReqMsg(targetId, suitRefId),
          )) satisfies Tap,
      };
  return rowOf(suitRefId, targetName).map((row) => ({ ...row, agree }));
}

function wishRow({ askPlayerId, askName, suitRefId, isAgree }: CmdClothingSuitShowHelp): SuitRow[] {
  const answer =
    (isAgreed: boolean): Tap =>
    (control) =>
      void submit(control, () =>
        ClothingSuitShowProxy.re.sendCmdClothingSuitShowHelpOperateReqMsg(isAgreed, askPlayerId, suitRefId),
      );
  const buttons = isAgree
    ? { agree: disabledButton(Language.x14) }
    : { agree: { label: Language.lend, tap: answer(true) }, refuse: { label: Language.refuse, tap: answer(false) } };
  return rowOf(suitRefId, askName).map((row) => ({ ...row, ...buttons }));
}
