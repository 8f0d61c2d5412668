import { expect, it } from 'vitest';
import { Node } from '#engine/Node';
import { AppFacade } from '#framework/facade/AppFacade';
import { BaseMediator } from '#framework/view/BaseMediator';
import { CommonStackView } from './CommonStackView';

const heard: string[] = [];

class Page extends BaseMediator<Node, string> {
  static override readonly NAME: string = 'Page';
  override init(): void {
    this.setViewComponent(new Node());
  }
  protected override onInitUI(): void {
    heard.push(`${this.mediatorName} made with ${this.args}`);
  }
  override onReopen(): void {
    heard.push(`${this.mediatorName} again with ${this.args}`);
  }
  protected override onClose(): void {
    heard.push(`${this.mediatorName} closed`);
  }
}

it('creates each page of a stack when it is first shown', () => {
  const stack = new Node().size(700, 900).addChild(new CommonStackView());
  stack.addViewClsAndData(Page, 'Page0', 'a');
  stack.addViewClsAndData(Page, 'Page1', 'b');
  stack.addViewClsAndData(Page, 'Page2', 'never shown');
  const made = () => heard.push('made');

  stack.changeTab(0, made);
  stack.changeTab(1, made);
  stack.changeTab(3, made);
  stack.setParams(0, 'c');
  stack.changeTab(0, made);
  expect(heard.splice(0)).toEqual(['Page0 made with a', 'made', 'Page1 made with b', 'made', 'Page0 again with c']);
  expect(stack.children.map((box) => box.visible)).toEqual([true, false, false]);
  expect(stack.getModule(0)?.view.height).toBe(900);

  stack.destroy();
  expect(heard).toEqual(['Page0 closed', 'Page1 closed']);
  expect(AppFacade.it.mediatorCount).toBe(0);
});
