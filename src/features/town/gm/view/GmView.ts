import { Markup } from '#engine/text/markup';
import { HtmlBox } from '#engine/ui/HtmlBox';
import { Label } from '#engine/ui/Label';
import { GmEnum } from '#framework/enums/GmEnum';
import { gameHooks } from '#framework/hooks';
import { Language } from '#framework/Language';
import { SocketMgr } from '#framework/net/SocketMgr';
import { StringUtil } from '#framework/util/StringUtil';
import { storage } from '#framework/util/storage';
import { view } from '#framework/view/view';
import { MapFacade } from '#kit/map/MapFacade';
import { CmdCode } from '#protocol/codes';
import { GmViewUI } from '#ui/gm/GmView';
import { GmUtils } from '../GmUtils';
import { VietnameseTextTest } from '../VietnameseTextTest';

const [LABELS, TEMPLATES, KEYS] = GmEnum.gm;
const LAST_COMMAND_KEY = 'gmMsg';
const ALL = 0;
/** Item types for the filter of the item list, in the order of their names in `Language.gmTypes`. */
const ITEM_TYPES = [ALL, 1, 4, 5, 10, 15, 20, 24, 30, 999];
/** Part of a command's name. The view closes after sending such a command, so that it doesn't cover the result. */
const CLOSING_COMMAND = 'triggerGuideFuncBC';

/** Sends game master commands. The server decides whether the player may use them. */
export class GmView extends view(GmViewUI) {
  private command = '';
  private test: { end(): void } | null = null;

  protected override onInitUI(): void {
    const { ui } = this;
    ui.listItemType.array = Language.gmTypes;
    ui.listItemType.selectHandler = (index: number) => this.showItems(ITEM_TYPES[index]!);
    ui.comGm.selectHandler = () => this.apply(TEMPLATES[LABELS.indexOf(ui.comGm.selectedLabel as never)] ?? '');
    ui.searchInput.on('change', this, this.findCommand);
    ui.btnGm.clickHandler = () => this.send();
    ui.btnSearch.clickHandler = () => {
      ui.itemList.array = GmUtils.getNameList(ui.inputSearch.text);
    };
    ui.itemList.tapHandler = ({ refId }) => this.apply(GmUtils.addItemGm(refId));
    GmUtils.setTypeList();
    this.showItems(ALL);
    ui.comGm.labels = LABELS;
    ui.comGm.selectedIndex = Math.max(0, LABELS.indexOf(storage.read(LAST_COMMAND_KEY) as never));
  }

  protected override onClose(): void {
    storage.write(LAST_COMMAND_KEY, this.ui.comGm.selectedLabel);
    this.test?.end();
  }

  private showItems(type: number): void {
    this.ui.itemList.array = GmUtils.getTypeList(type === ALL ? -1 : type);
  }

  private findCommand(): void {
    const { comGm, searchInput } = this.ui;
    comGm.selectedIndex = -1;
    comGm.labels = LABELS.filter((_, at) => KEYS[at]!.includes(searchInput.text));
    comGm.selectedIndex = comGm.labels.length > 0 ? 0 : -1;
  }

  /**
   * Fills in the sample arguments of a command template. A single argument is left empty, since testers replace it
   * anyway.
   */
  private apply(template: string): void {
    const [command = '', ...samples] = template.split(',');
    this.command = command;
    this.ui.inputGm.text = samples.length > 1 ? samples.join(',') : '';
    this.ui.tipsLabel.text = template;
  }

  private send(): void {
    const { text } = this.ui.inputGm;
    if (text === 'testfont')
      this.testTexts(new VietnameseTextTest(plainRow, (row, words) => Object.assign(row, { text: words })));
    else if (text === 'testhtml') {
      const show = (row: HtmlBox, words: string): void => {
        row.html = Markup.ours(words);
      };
      this.testTexts(new VietnameseTextTest(richRow, show));
    } else if (text === 'testmap') {
      MapFacade.sketch(!MapFacade.showPath);
      this.destroy();
    } else {
      const { command } = this;
      gameHooks.showTips(StringUtil.format(Language.gmSent, command, text));
      SocketMgr.it.send(CmdCode.GmCommand, { command, arg: text.split(',') }).catch(() => {});
      if (command.includes(CLOSING_COMMAND)) this.destroy();
    }
  }

  private testTexts(test: VietnameseTextTest<Label> | VietnameseTextTest<HtmlBox>): void {
    this.test?.end();
    this.test = test;
    void test.start();
  }
}

function plainRow(): Label {
  return Object.assign(new Label(), { fontSize: 12, color: '#000000' });
}

function richRow(): HtmlBox {
  return Object.assign(new HtmlBox(), { boxWidth: 750, fontSize: 12, color: '#ffffff' });
}
