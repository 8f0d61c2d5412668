import type { Node } from '#engine/Node';
import { Markup } from '#engine/text/markup';
import { Button } from '#engine/ui/Button';
import { HtmlBox } from '#engine/ui/HtmlBox';
import type { Panel } from '#engine/ui/Panel';
import type { Tab } from '#engine/ui/Tab';
import type { VBox } from '#engine/ui/VBox';
import { Language } from '#framework/Language';
import { ViewMgr } from '#framework/view/ViewMgr';
import { HtmlTextUtil } from '#kit/HtmlTextUtil';
import { bindTabs } from '#kit/view/bindTabs';
import { openWebPage } from '../../sdk/embedPage';
import type { NoticePage } from '../NoticeVO';

interface Sheet extends Node {
  readonly tab: Tab;
  readonly boxSheet: Node;
  readonly panelHtml: Panel;
  readonly boxPages: VBox;
}

const LEAST_HEIGHT = 300;
const MOST_HEIGHT = 700;
const LEADING = 10;
const MARGIN = 40;
const WEB_ADDRESS = /^(?:https?|ftp):\/\/[\w-]+(?:\.[\w-]+)+(?:[/:?#]\S*)?$/i;

/** Shows a notice's pages below each other, with tabs that scroll to them. Links that match `ignored` do nothing. */
export function showPages(ui: Sheet, pages: readonly NoticePage[], ignored: RegExp): void {
  const { tab, boxSheet, panelHtml, boxPages } = ui;
  const { vScrollBar } = panelHtml;
  const width = panelHtml.width - MARGIN;
  boxPages.destroyChildren();
  const blocks = pages.map(({ content, lineHeight, letterSpacing }) => {
    const block = boxPages.addChild(new HtmlBox());
    block.role = 'body';
    block.lazy = true;
    block.boxWidth = width;
    block.leading = Number(lineHeight) || LEADING;
    block.letterSpacing = Number(letterSpacing) || 0;
    HtmlTextUtil.dealEditorContent(block, Markup.ours(content), width, Language.p611);
    block.on('link', null, (address: string) => openLink(address, ignored));
    return block;
  });

  boxPages.offAllCaller(ui);
  boxPages.on('resize', ui, () => {
    boxSheet.height = Math.min(Math.max(boxPages.height + 2 * panelHtml.y, LEAST_HEIGHT), MOST_HEIGHT);
  });

  let isLed = false;
  const lead = (change: () => void): void => {
    isLed = true;
    change();
    isLed = false;
  };
  const load = (): void => {
    const bottom = vScrollBar.value + panelHtml.height;
    for (const block of blocks) block.loadPictures(bottom - block.y);
  };
  vScrollBar.offAllCaller(boxPages);
  vScrollBar.on('change', boxPages, () => {
    load();
    if (!isLed) lead(() => (tab.selectedIndex = pageAt(blocks, vScrollBar.value, vScrollBar.max)));
  });
  bindTabs(tab, pages, {
    label: ({ title }) => title,
    select: (_, index) => {
      if (!isLed) lead(() => panelHtml.scrollTo(0, blocks[index]!.y));
    },
  });
  for (const [index, item] of tab.items.entries()) {
    const size = Number(pages[index]?.subtitleFontSize);
    if (size > 0 && item instanceof Button) item.labelSize = size;
  }
  load();
}

/** Index of the first visible page, or of the last page if the player has scrolled to the end. */
function pageAt(blocks: readonly HtmlBox[], value: number, end: number): number {
  if (end > 0 && value >= end) return blocks.length - 1;
  return blocks.findIndex(({ y, height }) => y + height >= value);
}

function openLink(address: string, ignored: RegExp): void {
  if (ignored.test(address)) return;
  if (address.includes('jpg')) ViewMgr.it.push('NoticePictureDialog', address);
  else if (WEB_ADDRESS.test(address)) openWebPage(address);
}
