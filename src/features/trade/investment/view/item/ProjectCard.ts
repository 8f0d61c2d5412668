import { ProjectCardUI } from '#ui/investment/item/ProjectCard';
import type { InvestmentBaseInfoVO } from '../../InvestmentInfoVO';
import { showFace } from '../face';

/** One side of a listing. */
export class ProjectCard extends ProjectCardUI {
  show(project: InvestmentBaseInfoVO, owner: string): void {
    showFace(this, project);
    this.lblOwner.text = owner;
  }
}
