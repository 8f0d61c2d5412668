import { ProjectCardUI } from '#ui/investment/item/ProjectCard';
import type { InvestmentBaseInfoVO } from '../../InvestmentInfoVO';
import { showFace } from '../face';

/** One side of a listing. */
export class ProjectCard extends ProjectCardUI {
  override $varName = 'ProjectCard';

  show(project: InvestmentBaseInfoVO, owner: string): void {
    showFace(this, project);
    this.lblOwner.text = owner;
  }
}
