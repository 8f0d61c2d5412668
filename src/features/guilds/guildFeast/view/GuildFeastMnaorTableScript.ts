import { ItemUtils } from '#data/item/ItemUtils';
import { ease } from '#engine/ease';
import type { Node } from '#engine/Node';
import { Second } from '#framework/constants';
import type { EventHandlers } from '#framework/facade/EventMap';
import { Language } from '#framework/Language';
import { countdown } from '#framework/time/countdown';
import { longToNumber } from '#framework/util/longToNumber';
import { PathUtil } from '#framework/util/PathUtil';
import { TimerUtils } from '#framework/util/TimerUtils';
import { SMediator } from '#framework/view/SMediator';
import { DisplayUtils } from '#kit/effect/DisplayUtils';
import { submit } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { GuildFeastFoodBubbleUI } from '#ui/guildFeast/scene/GuildFeastFoodBubble';
import type { GuildFeastTablesUI } from '#ui/guildFeast/scene/GuildFeastTables';
import { countStayRewards, dishServingTime } from '../FeastRules';
import { GuildFeastProxy } from '../GuildFeastProxy';
import { type Dish, GuildFeastRefMgr } from '../GuildFeastRefMgr';

const [BARE, LAID] = ['single/guildFeast/hzy_05.png', 'single/guildFeast/hzy_06.png'];
/** Names of the nodes that show the tables. If there are more dishes than tables, some dishes share a table. */
const TABLES = ['imgTable1', 'imgTable2', 'imgTable3', 'imgTable4'] as const;
const BUBBLE = { x: 142, y: 77, size: 0.7, step: 104 };
const BOB = { by: 10, ms: 500 };
const GAUGE = { top: -90, whole: 360, radius: 67 };

/** Tables of the guild feast in the host's manor. Serves the dishes in turn, and offers rewards for staying. */
export class GuildFeastMnaorTableScript extends SMediator {
  static override readonly NAME: string = 'GuildFeastMnaorTableScript';
  private readonly enteredAt = TimerUtils.serverTime;
  private readonly bubbles = new Map<number, Node>();
  private pending: readonly Dish[] = [];
  private scale = 1;

  protected override listens(): EventHandlers {
    return {
      [CmdCode.GuildFeastEnjoyCuisine]: ({ refId }) => {
        this.bubbles.get(refId)?.destroy();
        this.bubbles.delete(refId);
        this.showDishes();
      },
      [CmdCode.GuildFeastBaseReward]: this.showReward,
    };
  }

  private get ui(): GuildFeastTablesUI {
    return this.view as GuildFeastTablesUI;
  }

  override onRegister(): void {
    const { imgReward } = this.ui;
    imgReward.on('click', this, () => {
      if (this.stay.ready > 0) void submit(imgReward, () => GuildFeastProxy.re.sendGuildFeastBaseReward());
    });
    bob(imgReward);
  }

  flush(): void {
    this.showDishes();
    this.showReward();
  }

  /** Compensates for the `scale` of the hall, so that the speech bubbles above the dishes keep their size. */
  setBubbleScale(scale: number): void {
    this.scale = scale;
    this.ui.imgReward.scale(1 / scale);
    for (const bubble of this.bubbles.values()) bubble.scale(BUBBLE.size / scale);
  }

  private tableOf({ refId }: Dish) {
    return this.ui[TABLES[(refId - 1) % TABLES.length]!];
  }

  private showDishes(): void {
    const { ui } = this;
    const { re } = GuildFeastProxy;
    const dishes = GuildFeastRefMgr.it.getTaskRefs();
    const laid = new Set(dishes.filter(({ refId }) => re.isUnlockEnjoy(refId)).map((dish) => this.tableOf(dish)));
    for (const table of TABLES) ui[table].skin = laid.has(ui[table]) ? LAID : BARE;
    this.pending = dishes.filter(({ refId }) => re.isUnlockEnjoy(refId) && !re.isEnjoy(refId));
    ui.clearTimer(this.serve);
    if (this.pending.length > 0) ui.timerLoop(1000, this.serve);
  }

  private readonly serve = (): void => {
    const { openTime } = GuildFeastProxy.re.getGuildFeastVO();
    const config = GuildFeastRefMgr.it.getConfigRef();
    for (const dish of this.pending) {
      if (!this.bubbles.has(dish.refId) && TimerUtils.serverTime >= dishServingTime(openTime, dish.refId, config)) {
        this.bubbles.set(dish.refId, this.bubbleOver(dish));
      }
    }
  };

  private bubbleOver(dish: Dish): Node {
    const bubble = this.tableOf(dish).addChild(new GuildFeastFoodBubbleUI());
    bubble.name = 'bubble';
    bubble.imgIcon.skin = PathUtil.getItem(dish.icon);
    [bubble.pivotX, bubble.pivotY] = [bubble.width, bubble.height];
    bubble.pos(BUBBLE.x + BUBBLE.step * Math.floor((dish.refId - 1) / TABLES.length), BUBBLE.y);
    bubble.scale(BUBBLE.size / this.scale);
    bubble.on(
      'click',
      this,
      () => void submit(bubble, () => GuildFeastProxy.re.sendGuildFeastEnjoyCuisine(dish.refId)),
    );
    bob(bubble);
    return bubble;
  }

  private get stay() {
    const { baseRewardCount, totalOnlineTime } = GuildFeastProxy.re.getBaseRewardInfo();
    const stayed = TimerUtils.serverTime - this.enteredAt + Second * longToNumber(totalOnlineTime);
    return countStayRewards(stayed, baseRewardCount, GuildFeastRefMgr.it.getConfigRef());
  }

  private showReward(): void {
    const { ui } = this;
    const { ready, next } = this.stay;
    const config = GuildFeastRefMgr.it.getConfigRef();
    const interval = Second * config.feastBaseRewardInterval;
    ui.lblNum.text = ready;
    ui.lblNum.visible = ready > 0;
    ui.imgNum.visible = ready > 0;
    ui.imgIcon.skin = ItemUtils.design2itemList(config.feastBaseReward)[0]?.getItemIcon() ?? '';
    ui.lblDesc.text = ready > 0 ? Language.m70 : next === null ? Language.m72 : Language.m71;
    const fill = (part: number): void =>
      DisplayUtils.setCircleMask(ui.imgGuage, part, GAUGE.top, GAUGE.whole, GAUGE.radius);
    if (next === null) fill(1);
    countdown(
      ui.imgGuage,
      next === null ? 0 : TimerUtils.serverTime + next,
      (left) => next !== null && fill((interval - left) / interval),
      () => next !== null && this.showReward(),
    );
  }
}

/** Moves a node up and down until it is destroyed. */
function bob(node: Node): void {
  let isLow = false;
  node.timerLoop(BOB.ms, () => {
    isLow = !isLow;
    node.sway.to({ y: isLow ? BOB.by : 0 }, BOB.ms, ease.quadInOut);
  });
}
