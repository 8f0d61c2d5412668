import { colour, qualityNameColours } from '#assets/art/tokens';
import { ease } from '#engine/ease';
import type { PointerEvent } from '#engine/Stage';
import { EventCenter } from '#framework/facade/EventCenter';
import { NotifyName } from '#framework/facade/NotifyName';
import { PathUtil } from '#framework/util/PathUtil';
import { TalentBookItemUI } from '#ui/talent/book/TalentBookItem';
import type { TalentBookVO } from '../../TalentBookMgr';

declare module '#framework/facade/EventMap' {
  interface EventMap {
    /**
     * Sent when the player taps a page of the partner book. `raises` is true if the player wants to upgrade the page,
     * and false to read about the partner.
     */
    [NotifyName.TALENT_BOOK_ITEM_CLICK]: { readonly page: TalentBookVO; readonly raises: boolean };
  }
}

const LETTER = 36;
const LINE_END = 238;
const BEAT_MS = 1200;

/** Page of the partner book, with its partner and level. */
export class TalentBookItem extends TalentBookItemUI {
  constructor(private readonly page: TalentBookVO) {
    super();
    const tell = (raises: boolean) => (tap: PointerEvent) => {
      tap.stopPropagation();
      EventCenter.event(NotifyName.TALENT_BOOK_ITEM_CLICK, { page, raises });
    };
    this.on('click', this, tell(true));
    this.btnActive.clickHandler = tell(true);
    this.boxName.on('click', this, tell(false));
    this.boxUp.timerLoop(BEAT_MS, () => this.boxUp.sway.from({ scaleX: 1.2, scaleY: 1.2 }, BEAT_MS / 2, ease.quadOut));
    this.show();
  }

  private show(): void {
    const { page } = this;
    const { name, talentId } = page.getTalentRef();
    const letters = [...name];
    this.imgTalent.skin = PathUtil.getPaintingBookPage(talentId);
    this.lbName.text = letters.join('\n');
    this.lbName.color = qualityNameColours[page.getOrder()] ?? colour.cream;
    this.imgLine.y = this.lbName.y + LETTER * letters.length + 5;
    this.imgLine.height = Math.max(0, LINE_END - this.imgLine.y);
    this.listStar.setData(Math.max(0, page.bookLevel));
    this.boxActive.visible = page.isGrey() && !page.isHave;
    this.imgTalent.gray = page.isGrey();
    this.btnActive.visible = page.isCanActive();
    this.boxUp.visible = page.isCanLevelUp();
  }
}
