import { RPMgr } from '#data/redpoint/RPMgr';
import { ShopProxy } from '#features/goods/shop/ShopProxy';
import { OpenMgr } from '#features/town/funcOpen/OpenMgr';
import { eOpenRefId } from '#framework/enums/eOpenRefId';
import { eShopId } from '#framework/enums/shops';
import { type EventHandlers, onAny } from '#framework/facade/EventMap';
import { NotifyName } from '#framework/facade/NotifyName';
import { VZNotifyName } from '#framework/facade/VZNotifyName';
import { Language } from '#framework/Language';
import { PathUtil } from '#framework/util/PathUtil';
import { view } from '#framework/view/view';
import { UIHelper } from '#kit/UIHelper';
import { pushView } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import type { CmdStallPageInfo, CmdStallPageInfoRspMsg } from '#protocol/net';
import { StallStreetViewUI } from '#ui/stall/StallStreetView';
import { RPStallPath } from '../badges';
import { StallProxy } from '../StallProxy';
import { StallRefMgr } from '../StallRefs';
import { STREET_EXTENSION, stallPositions } from './arrangements';
import type { StallStreetNameItem } from './item/StallStreetNameItem';
import { RefreshOnError } from './RefreshOnError';
import { isHeldByGuildMate } from './stallDialog';

const BADGE = 2;
const MAX_NAMES = 3;
const NAME_WIDTH = 133;
const [STALLS_PER_SCREEN, SCREEN_WIDTH] = [5, 750];

/** Street with all its stalls. Arrows and tabs lead to the other streets of the area. */
export class StallStreetView extends view(StallStreetViewUI, eOpenRefId.stall)<
  readonly [area: number, page?: number | undefined]
> {
  private area = 0;
  private page = 0;
  private readonly refreshOnError = new RefreshOnError(() => this.ask());

  protected override listens(): EventHandlers {
    const { StallBattle, StallReward, StallDelayBuy, StallStreetUpdateBc, StallBattleInfo } = CmdCode;
    return {
      [CmdCode.StallPageInfo]: (answer) => this.draw(answer),
      ...onAny([StallBattle, StallReward], () => {
        void StallProxy.re.askForTeams();
        this.ask();
      }),
      ...onAny([StallStreetUpdateBc, StallDelayBuy, NotifyName.SOCKET_RECONNECT_SUC], this.ask),
      ...onAny([CmdCode.ErrorCode, VZNotifyName.NetError], this.refreshOnError.take),
      [StallBattleInfo]: () => this.ui.vState.update(),
    };
  }

  protected override onInitUI(): void {
    const { ui } = this;
    ui.btnRank.clickHandler = () => pushView(ui.btnRank, 'StallRankNewView');
    ui.btnHistory.clickHandler = () => pushView(ui.btnHistory, 'StallHistoryView');
    ui.btnShop.clickHandler = () => ShopProxy.re.openShopViewById(eShopId.StallShop, ui.btnShop);
    ui.imgBubble.clickHandler = () => {
      if (OpenMgr.checkTipsOpen(eOpenRefId.chat)) pushView(ui.imgBubble, 'ChatDialogView');
    };
    ui.btnLeft.clickHandler = () => this.step(-1);
    ui.btnRight.clickHandler = () => this.step(1);
    ui.listStreet.renderHandler = (cell: StallStreetNameItem, index: number) => {
      const page = ui.listStreet.getItem(index);
      cell.setData(this.area, page, page === this.page);
    };
    ui.listStreet.tapHandler = (page: number) => this.go(page);
    RPMgr.setNode(ui.btnHistory, RPStallPath.historyPath(BADGE));
  }

  protected override updateUI(): void {
    const [area, page] = this.args;
    this.leave();
    this.area = area;
    this.go(page || this.ownPage || 1);
  }

  /** First street on which the player holds a stall, or 0. */
  private get ownPage(): number {
    const pages = StallRefMgr.it.getPages(this.area).filter((page) => StallProxy.re.hasStallByStreet(this.area, page));
    return pages.length > 0 ? Math.min(...pages) : 0;
  }

  private go(page: number): void {
    this.page = page;
    this.ask();
  }

  private ask(): void {
    void StallProxy.re.sendCmdStallPageInfoReqMsg(this.area, this.page);
  }

  private step(by: number): void {
    const pages = StallRefMgr.it.getPages(this.area);
    const next = pages[pages.indexOf(this.page) + by];
    if (next) this.go(next);
  }

  /** Shows the stalls of the street. Ignores responses for a street that the player has already left. */
  private draw({ stallArenaRefId, stallPage, infos }: CmdStallPageInfoRspMsg): void {
    const { ui, area, page } = this;
    if (stallArenaRefId !== area || stallPage !== page) return;
    this.refreshOnError.answered();
    const street = StallRefMgr.it.getStreet(area, page);
    const pages = StallRefMgr.it.getPages(area);
    const at = pages.indexOf(page);
    const [first] = street;
    ui.lbStreet.text = StallProxy.re.getStreetName(area, page);
    const ground = first ? PathUtil.getStreetBg(first.stallBG) : '';
    const further = street.some(({ rank }) => rank > STALLS_PER_SCREEN) ? STREET_EXTENSION : 0;
    ui.adapterBG.skin = ui.imgFurther.skin = ground;
    ui.adapterBG.right = further;
    ui.boxPlace.width = SCREEN_WIDTH + further;
    ui.imgFurther.visible = further > 0;
    ui.listStreet.width = NAME_WIDTH * Math.min(MAX_NAMES, pages.length);
    ui.listStreet.array = pages;
    ui.listStreet.scrollTo(at);
    ui.btnLeft.gray = at <= 0;
    ui.btnRight.gray = at >= pages.length - 1;
    ui.vState.update();
    for (const [i, { x, y, scale }] of stallPositions(first?.stallBGType ?? 1).entries()) {
      const slot = ui[`vDesc${i + 1}` as 'vDesc1'];
      const row = street.find(({ rank }) => rank === i + 1);
      const info = row && infos.find(({ stallRefId }) => stallRefId === row.stallRefId);
      slot.visible = info !== undefined;
      if (!info) continue;
      slot.scale(scale);
      slot.pos(x - (slot.width * scale) / 2, y);
      slot.show(row, info);
      slot.clickHandler = () => this.enter(slot, info);
    }
  }

  /** Opens a stall. Asks for confirmation if another member of the player's guild holds it. */
  private enter(slot: Parameters<typeof pushView>[0], info: CmdStallPageInfo): void {
    const enter = (): void => pushView(slot, 'StallDetailsView', [info.stallRefId]);
    if (isHeldByGuildMate(info)) UIHelper.showConfirmView(Language.y212, enter);
    else enter();
  }

  private leave(): void {
    if (this.area) void StallProxy.re.sendStallExit(this.area, this.page);
  }

  protected override onClose(): void {
    this.leave();
  }
}
