import { ProjectCardUI } from '#ui/investment/item/ProjectCard';
import type { InvestmentBaseInfoVO } from '../../InvestmentInfoVO';
import { showProjectInfo } from '../face';

/** Project in a joint market listing, with its owner's name. Unrelated to the item "project card". */
export class ProjectCard extends ProjectCardUI {
  show(project: InvestmentBaseInfoVO, owner: string): void {
    showProjectInfo(this, project);
    this.lblOwner.text = owner;
  }
}
