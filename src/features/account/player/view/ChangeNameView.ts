import { ItemUtils } from '#data/item/ItemUtils';
import { GlobalData } from '#data/player/GlobalData';
import { PlayerProxy } from '#data/player/PlayerProxy';
import { getRandomName } from '#data/player/randomName';
import { getConstantRefNumber, getConstantRefValue } from '#data/ref/constants';
import type { PointerEvent } from '#engine/Stage';
import { PlayerAttrType } from '#framework/enums/views';
import type { EventHandlers } from '#framework/facade/EventMap';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { InputMgr } from '#framework/util/InputMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { view } from '#framework/view/view';
import { submitText } from '#kit/view/tap';
import { CmdCode } from '#protocol/codes';
import { ChangeNameViewUI } from '#ui/player/ChangeNameView';

/** Returns an error text for an invalid player name, else an empty text. A Chinese character has the length 2. */
export function playerNameError(name: string, least: number, most: number): string {
  if (!name) return Language.p535;
  if (InputMgr.isHaveEmoji(name)) return Language.p965;
  const length = StringUtil.getUtf8len(name);
  if (length < least || length > most) return StringUtil.format(Language.p540, most / 2);
  return StringUtil.isSpecialChar(name) ? Language.p537 : '';
}

/** Renames the player. The first time is free. */
export class ChangeNameView extends view(ChangeNameViewUI) {
  private cost = ItemUtils.design2itemList(getConstantRefValue('PLAYER_RENAME_COST'));

  protected override listens(): EventHandlers {
    return {
      [CmdCode.PlayerRename]: () => {
        gameHooks.showTips(Language.p538);
        this.destroy();
      },
    };
  }

  protected override onInitUI(): void {
    const { inputName, btnRandom, btnSure } = this.ui;
    inputName.text = getRandomName();
    btnRandom.clickHandler = () => {
      inputName.text = getRandomName();
    };
    btnSure.clickHandler = (tap: PointerEvent) => this.rename(tap);
    this.ui.boxCost.visible = false;
    void this.checkFreeRename();
  }

  private showCost(): void {
    const { boxCost, boxFree, imgCost, labCost } = this.ui;
    const { cost } = this;
    boxCost.visible = cost.length > 0;
    boxFree.visible = cost.length === 0;
    imgCost.skin = cost[0]?.getItemIcon() ?? '';
    labCost.text = cost[0]?.getBriefCount() ?? '';
  }

  private async checkFreeRename(): Promise<void> {
    try {
      await PlayerProxy.re.sendPlayerGetAttrs();
      const count = PlayerProxy.re.getAttr(PlayerAttrType.CHANGE_NAME_COUNT);
      if (count !== undefined && count < PlayerProxy.FREE_RENAME_COUNT) this.cost = [];
    } finally {
      if (!this.view.destroyed) this.showCost();
    }
  }

  private rename(tap: PointerEvent): void {
    const { inputName, btnSure } = this.ui;
    const old = GlobalData.player.nickname;
    const name = inputName.text.trim();
    const least = getConstantRefNumber('PLAYER_NICKNAME_MIN_LEN');
    const fault = playerNameError(name, least, getConstantRefNumber('PLAYER_NICKNAME_MAX_LEN'));
    if (fault) {
      gameHooks.showTips(fault);
      // Keep a name with emojis in the input field, so that the player can remove them. Replace other invalid names
      // with the current name.
      if (fault !== Language.p965) inputName.text = old;
      return;
    }
    if (!ItemUtils.checkAndShowConsumeEnoughWithLog(this.cost, tap)) return;
    const rename = (checked: string) => PlayerProxy.re.playerRename(old, checked);
    void submitText(btnSure, [name], rename, () => {
      inputName.text = old;
    });
  }
}
