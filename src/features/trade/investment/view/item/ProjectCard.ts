import { ProjectCardUI } from '#ui/investment/item/ProjectCard';
import type { InvestmentBaseInfoVO } from '../../InvestmentInfoVO';
import { showProjectInfo } from '../face';

/** One of the two projects in a joint listing. */
export class ProjectCard extends ProjectCardUI {
  show(project: InvestmentBaseInfoVO, owner: string): void {
    showProjectInfo(this, project);
    this.lblOwner.text = owner;
  }
}
