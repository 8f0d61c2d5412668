import { qualityNameColours } from '#assets/art/tokens';
import { TalentRefMgr } from '#features/partners/talent/TalentRefs';
import { PathUtil } from '#framework/util/PathUtil';
import { pushView } from '#kit/view/tap';
import { TalentRecruitBustUI } from '#ui/talentRecruit/item/TalentRecruitBust';

/** Portrait of a partner that can be recruited. A tap opens the partner's preview. */
export class TalentRecruitBust extends TalentRecruitBustUI {
  private talent = 0;

  constructor() {
    super();
    this.on('click', this, () => pushView(this, 'TalentRecruitPreviewView', [this.talent]));
  }

  show(talent: number | undefined): void {
    const row = TalentRefMgr.it.getTalentRefById(talent ?? 0);
    this.visible = row !== null;
    if (!row) return;
    this.talent = row.talentId;
    this.imgPeople.skin = PathUtil.getPaintingLargeBg(row);
    this.lbName.text = row.name;
    // Index 0 (white) is never used: the lowest quality of partners is 1 (green).
    this.lbName.color = qualityNameColours[row.order] ?? this.lbName.color;
  }
}
