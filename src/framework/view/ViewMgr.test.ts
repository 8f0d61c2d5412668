import { beforeEach, describe, expect, it, vi } from 'vitest';
import { clock } from '#engine/Clock';
import { hooks } from '#engine/hooks';
import { lost } from '#engine/load/lost';
import { Node, nodeCount } from '#engine/Node';
import { stage } from '#engine/Stage';
import { SceneView } from '#engine/scene/SceneView';
import { tweenCount } from '#engine/Tween';
import { TextInput } from '#engine/ui/TextInput';
import { ViewEffectType } from '../enums/views';
import { AppFacade } from '../facade/AppFacade';
import { EventCenter } from '../facade/EventCenter';
import { onAny } from '../facade/EventMap';
import { NotifyName } from '../facade/NotifyName';
import { gameHooks } from '../hooks';
import { BaseMediator, type EventHandlers, type ViewClass } from './BaseMediator';
import { DialogViewManager } from './DialogViewManager';
import { embedView } from './embedView';
import { LayerMgr } from './LayerMgr';
import { ViewMgr } from './ViewMgr';
import { loadView, registerViews } from './viewSources';

const heard: string[] = [];

class Page extends BaseMediator<Node, string | undefined> {
  static override readonly NAME: string = 'Page';
  override readonly goesOn = true;
  override init(): void {
    this.setViewComponent(new Node().size(750, 1334));
  }
  protected override listens(): EventHandlers {
    return onAny(['Ping' as any], (body) => heard.push(`${this.mediatorName} ${body}`));
  }
  override onReopen(): void {
    heard.push(`${this.mediatorName} again with ${this.args}`);
  }
}
class MainCityView extends Page {
  static override readonly NAME: string = 'MainCityView';
}
class LoginView extends Page {
  static override readonly NAME: string = 'LoginView';
}
class Dialog extends Page {
  static override readonly NAME: string = 'Dialog';
  override init(): void {
    this.toDialog();
    this.setViewComponent(new Node().size(600, 400));
  }
}
class OtherDialog extends Dialog {
  static override readonly NAME: string = 'OtherDialog';
  override maskAlpha = 0.2;
}
class Polite extends Dialog {
  static override readonly NAME: string = 'Polite';
  protected override finalClose(): void {
    EventCenter.eventAll(NotifyName.DIALOG_CLOSE, this.mediatorName);
  }
}

class Question extends Dialog {
  static override readonly NAME: string = 'Question';
  override isQuestion = true;
}
class SecondQuestion extends Question {
  static override readonly NAME: string = 'SecondQuestion';
}
class Shop extends BaseMediator<Node, string> {
  static override readonly NAME: string = 'Shop';
  override init(): void {
    this.setViewComponent(new Node());
  }
}

const mgr = ViewMgr.it;
const shown = (...views: ViewClass[]): boolean[] => views.map((v) => mgr.getMediator(v.NAME)?.view.visible ?? false);
const pass = (ms: number): void => {
  for (let t = 0; t < ms; t += 16) clock.step(16);
};

beforeEach(() => {
  LayerMgr.it.init();
  mgr.init();
  mgr.popAll();
  DialogViewManager.ins().clear();
  pass(500);
  heard.length = 0;
});

describe('view stack', () => {
  it('hides the views below a full-screen view until it closes', () => {
    mgr.push(MainCityView);
    mgr.push(Dialog);
    expect(shown(MainCityView, Dialog)).toEqual([true, true]);
    mgr.push(Page);
    expect(shown(MainCityView, Dialog, Page)).toEqual([false, false, true]);
    mgr.pop();
    expect(shown(MainCityView, Dialog, Page)).toEqual([true, true, false]);
  });

  it('ends text input when another view opens on top, and keeps the text', () => {
    mgr.push(Page);
    const input = mgr.getMediator('Page')!.view.addChild(new TextInput());
    input.focus = true;
    input.text = '写到一半';
    mgr.push(Dialog);
    expect([input.focus, input.text]).toEqual([false, '写到一半']);
  });

  it('reuses an open view that has `goesOn`, and moves the view to the top', () => {
    mgr.push(Page, 'a');
    mgr.push(Dialog);
    mgr.push(Page, 'b');
    expect(heard).toEqual(['Page again with b']);
    expect(mgr.getNameList()).toBe('Dialog,Page');
  });

  it('replaces an open view without `goesOn` if it is opened with other arguments', async () => {
    class Stall extends BaseMediator<Node, readonly [stall: { readonly id: number }, bought: () => void]> {
      static override readonly NAME: string = 'Stall';
      override init(): void {
        this.setViewComponent(new Node());
      }
      private tell(what: string): void {
        heard.push(`${what} ${this.args[0].id}`);
      }
      protected override onInitUI(): void {
        this.tell('opens');
      }
      protected override updateUI(): void {
        this.tell('shows');
      }
      protected override onClose(): void {
        this.tell('closes');
        mgr.push(Dialog);
      }
    }
    for (const id of [1, 1, 2]) mgr.push(Stall, [{ id }, () => {}]);
    await mgr.idle();
    expect(heard).toEqual(['opens 1', 'shows 1', 'shows 1', 'closes 1', 'opens 2', 'shows 2']);
    expect(mgr.getNameList()).toBe('Stall,Dialog');
  });

  it.each<readonly [what: string, news: () => void, left: string]>([
    ['when the view closes', () => mgr.popByName('Shop'), 'Page'],
    ['when the view is opened again', () => mgr.push(Shop, 'tea'), 'Page,Shop'],
    ['when the view is opened with other arguments', () => mgr.push(Shop, 'roses'), 'Page,Shop'],
    ['but not when another view closes', () => mgr.popByName('Page'), 'Shop,Question'],
    [
      'including a second question on top',
      () => {
        mgr.push(SecondQuestion);
        pass(500);
        mgr.popByName('Shop');
      },
      'Page',
    ],
    [
      'but not a question that opens while the view closes',
      () => {
        mgr.pop();
        mgr.push(Question);
        mgr.popByName('Shop');
      },
      'Page,Question',
    ],
  ])('closes a question dialog together with the view below it: %s', (_, news, left) => {
    mgr.push(Page);
    mgr.push(Shop, 'tea');
    mgr.push(Question);
    pass(500);
    news();
    expect(mgr.getNameList()).toBe(left);
  });

  it('keeps the view below visible while a full-screen view slides in or out', () => {
    class Story extends Page {
      static override readonly NAME: string = 'Story';
      protected override _pushEffectType = ViewEffectType.leftWipe;
    }
    const isSeen = (): boolean => mgr.getMediator('MainCityView')!.view.visible;
    mgr.push(MainCityView);
    mgr.push(Story);
    const seen = [isSeen()];
    pass(500);
    seen.push(isSeen());
    mgr.pop();
    seen.push(isSeen());
    expect(seen).toEqual([true, false, true]);
    pass(500);
  });

  it('places the dark mask below the top dialog, with the opacity that the dialog sets', () => {
    const layer = LayerMgr.it.uiLayer;
    const mask = layer.children.find((child) => child.$varName === 'mask')!;
    mgr.push(Dialog);
    mgr.push(OtherDialog);
    expect(layer.getChildIndex(mask)).toBe(layer.numChildren - 2);
    expect(mask.children[0]!.alpha).toBe(0.2);
    mgr.pop();
    pass(500);
    expect([mask.visible, mask.children[0]!.alpha]).toEqual([true, 0.7]);
    mgr.pop();
    pass(500);
    expect(mask.visible).toBe(false);
  });

  it('closes a dialog on a tap outside, except on a double tap or while typing', () => {
    const tapBeside = (): void => {
      stage.pointer('down', 10, 10);
      stage.pointer('up', 10, 10);
    };
    mgr.push(Dialog);
    pass(500);
    const first = mgr.getTop();
    mgr.pop();
    mgr.push(Dialog);
    pass(200);
    tapBeside();
    pass(300);
    expect([mgr.getNameList(), mgr.getTop() === first]).toEqual(['Dialog', false]);
    const input = new TextInput();
    input.focus = true;
    stage.pointer('down', 10, 10);
    // The browser removes the focus on mouse down, before the click.
    input.focus = false;
    pass(400);
    stage.pointer('up', 10, 10);
    expect(mgr.getNameList()).toBe('Dialog');
    tapBeside();
    pass(500);
    expect(mgr.getMediatorCount()).toBe(0);
  });

  it('closes a dialog with `closesOnTap` on taps that no control handles', () => {
    const picture = new Node().on('mousedown', null, () => {});
    const control = new Node().on('click', null, () => {});
    const passing = new Node();
    passing.on('click', passing, passing.destroy);
    class Joy extends BaseMediator {
      static override readonly NAME: string = 'Joy';
      static override readonly layout = class extends SceneView {
        override isDialog = true;
        override closesOnTap = true;
      };
      protected override onInitUI(): void {
        this.ui.size(600, 400);
        for (const [i, node] of [control, passing, picture].entries())
          this.ui.addChild(node.pos(100 * i, 0).size(50, 50));
      }
    }
    mgr.push(Joy);
    pass(500);
    const left = [control, passing, picture].map((node) => {
      const { x, y } = node.centre();
      for (const kind of ['down', 'up'] as const) stage.pointer(kind, x, y);
      return mgr.getMediatorCount();
    });
    expect(left).toEqual([1, 1, 0]);
  });

  it('opens waiting views one by one after the player returns to the main city', () => {
    mgr.push(MainCityView);
    mgr.push(Page);
    mgr.updateBackMainCityOpen([{ view: Dialog }, { view: OtherDialog }, { view: Dialog }]);
    expect(mgr.getNameList()).toBe('MainCityView,Page');
    // Replacing a page with another one doesn't count as a return to the main city.
    mgr.pop();
    mgr.push(Page);
    pass(16);
    expect(mgr.getNameList()).toBe('MainCityView,Page');
    mgr.pop();
    pass(16);
    expect(mgr.getNameList()).toBe('MainCityView,Dialog');
    mgr.pop();
    pass(500);
    expect(mgr.getNameList()).toBe('MainCityView,OtherDialog');
  });

  it('closes all views even if one of them opens another while it closes', () => {
    let times = 0;
    class Clingy extends Page {
      static override readonly NAME: string = 'Clingy';
      protected override onClose(): void {
        if (times++ < 3) mgr.push(Dialog);
      }
    }
    mgr.push(Clingy);
    mgr.popAll();
    expect(mgr.getMediatorCount()).toBe(0);
  });

  it('ends closing animations immediately when all views are closed', () => {
    class Parting extends Dialog {
      static override readonly NAME: string = 'Parting';
      protected override onClose(): void {
        heard.push('closed');
      }
    }
    mgr.push(Parting);
    mgr.pop();
    expect(heard).toEqual([]);
    mgr.popAll();
    pass(500);
    expect([heard, mgr.getMediator('Parting')]).toEqual([['closed'], null]);
  });

  it('removes a view that fails to open, so that it can open next time', () => {
    let isBroken = true;
    class Fragile extends Page {
      static override readonly NAME: string = 'Fragile';
      protected override onInitUI(): void {
        if (isBroken) throw new Error('expected by this test');
      }
    }
    expect(() => mgr.push(Fragile)).toThrow('expected');
    expect([mgr.getMediator('Fragile'), mgr.getMediatorCount()]).toEqual([null, 0]);
    isBroken = false;
    mgr.push(Fragile);
    expect([shown(Fragile), mgr.getNameList()]).toEqual([[true], 'Fragile']);
  });

  it('removes a view that closes itself while opening, so that it can open again', () => {
    let isHasty = true;
    class Hasty extends Page {
      static override readonly NAME: string = 'Hasty';
      protected override onInitUI(): void {
        if (isHasty) this.destroy();
      }
    }
    mgr.push(Hasty);
    expect([mgr.getMediator('Hasty'), mgr.getMediatorCount()]).toEqual([null, 0]);
    isHasty = false;
    mgr.push(Hasty);
    expect([shown(Hasty), mgr.getNameList()]).toEqual([[true], 'Hasty']);
  });

  it('opens a view above its opener, even if the opener is still being set up', async () => {
    class Host extends Page {
      static override readonly NAME: string = 'Host';
      protected override onInitUI(): void {
        mgr.push(Dialog);
      }
    }
    mgr.push(Host);
    await mgr.idle();
    expect(mgr.getNameList()).toBe('Host,Dialog');
  });

  it('opens a view separately even if another view contains it as a hidden page', () => {
    const host = new Node();
    stage.addChild(host);
    const page = embedView(OtherDialog, OtherDialog.NAME, undefined, host);
    page.setVisible(false);
    mgr.push(OtherDialog);
    expect([mgr.getNameList(), mgr.getMediator('OtherDialog') === page, shown(OtherDialog)]).toEqual([
      'OtherDialog',
      false,
      [true],
    ]);
    host.destroy();
  });

  it('frees the nodes, timers, tweens and listeners of closed views', () => {
    const round = (): void => {
      for (let i = 0; i < 25; i++) {
        mgr.push(Page);
        mgr.push(Dialog);
        clock.loop(1000, mgr.getTop(), () => {});
        EventCenter.ED.on('Something', mgr.getTop(), () => {});
        pass(200);
        mgr.pop();
        mgr.pop();
        pass(300);
      }
    };
    const state = (): number[] => [
      nodeCount(),
      clock.count,
      tweenCount(),
      EventCenter.ED.listenerCount,
      stage.listenerCount,
    ];
    round();
    const before = state();
    round();
    expect(state()).toEqual(before);
  });
});

describe('dialog queue', () => {
  const queue = DialogViewManager.ins();

  it('opens queued dialogs one after another, the highest priority first', () => {
    queue.push(Polite);
    queue.push(Dialog);
    queue.pushWithPriority(3, OtherDialog);
    expect(mgr.getNameList()).toBe('Polite');
    mgr.pop();
    pass(500);
    expect(mgr.getNameList()).toBe('OtherDialog');
    expect(queue.isDialogInWaiting([Dialog])).toBe(true);
  });

  it('opens queued dialogs only after the player has entered the main city', () => {
    mgr.push(LoginView);
    queue.push(Dialog);
    mgr.push(MainCityView);
    expect(mgr.getNameList()).toBe('LoginView,MainCityView');
    mgr.popByName('LoginView');
    pass(500);
    expect(mgr.getNameList()).toBe('MainCityView,Dialog');
  });

  it('opens the same dialog once for each queued reward', () => {
    for (const reward of ['a', 'b', 'c']) queue.push(Polite, reward);
    const seen = [];
    for (let i = 0; i < 3; i++) {
      seen.push(mgr.getTop()?.args);
      mgr.pop();
      pass(500);
    }
    expect(seen).toEqual(['a', 'b', 'c']);
  });

  it('keeps a queued dialog open when an unrelated dialog closes', () => {
    for (const news of ['a', 'b']) queue.push(Dialog, news);
    mgr.push(Polite);
    mgr.pop();
    pass(500);
    expect(mgr.getTop()?.args).toBe('a');
    mgr.pop();
    pass(500);
    expect(mgr.getTop()?.args).toBe('b');
  });

  it('opens the next queued dialog when a page covers the current dialog', async () => {
    registerViews({ Prizes: async () => ({ Prizes: Dialog }) });
    await loadView('Prizes');
    queue.push('Prizes' as any, 'a');
    mgr.push(Page);
    queue.push(OtherDialog);
    expect(mgr.getNameList()).toBe('Dialog,Page,OtherDialog');
    mgr.pop();
    pass(500);
    queue.push(Dialog, 'b');
    expect([mgr.getNameList(), mgr.getTop()?.args]).toEqual(['Page,Dialog', 'b']);
  });

  it('opens queued dialogs of the same class one after another above a page', async () => {
    class Card extends BaseMediator<Node, string> {
      static override readonly NAME: string = 'Card';
      override init(): void {
        this.toDialog();
        this.setViewComponent(new Node());
      }
    }
    queue.push(Card, 'a');
    mgr.push(Page);
    queue.push(OtherDialog);
    for (const news of ['b', 'c']) queue.push(Card, news);
    const seen = [];
    for (let i = 0; i < 3; i++) {
      mgr.pop();
      pass(500);
      await mgr.idle();
      pass(500);
      seen.push(`${mgr.getNameList()} ${mgr.getTop()?.args}`);
    }
    expect(seen).toEqual(['Page,Card b', 'Page,Card c', 'Page undefined']);
  });

  it('skips a dialog whose code fails to load, and opens it after a retry', async () => {
    const failed = vi.spyOn(hooks, 'failed').mockReturnValue();
    const wishes = vi.spyOn(lost, 'wishFor');
    const tips = vi.spyOn(gameHooks, 'showTips');
    const offline = new Error('offline');
    const source = vi.fn().mockRejectedValueOnce(offline).mockRejectedValueOnce(offline);
    source.mockResolvedValue({ Lost: OtherDialog });
    registerViews({ Lost: source });
    queue.push('Lost' as any);
    queue.push(Dialog);
    await vi.waitFor(() => expect(mgr.getNameList()).toBe('Dialog'));
    expect(failed).toHaveBeenCalledOnce();
    const { again } = wishes.mock.calls[0]![0];
    expect([await again(), await again()]).toEqual([false, true]);
    // The player sees the message about the failed loading only once, not at each retry.
    expect(tips).toHaveBeenCalledOnce();
    mgr.pop();
    pass(500);
    await vi.waitFor(() => expect(mgr.getNameList()).toBe('OtherDialog'));
    failed.mockRestore();
  });

  it('opens the next dialog after one that fails to open or closes itself', async () => {
    const silence = vi.spyOn(console, 'error').mockImplementation(() => {});
    class Broken extends Dialog {
      static override readonly NAME: string = 'Broken';
      override init(): void {
        throw new Error('expected by this test');
      }
    }
    class Shy extends Dialog {
      static override readonly NAME: string = 'Shy';
      protected override updateUI(): void {
        this.destroy();
      }
    }
    for (const dialog of [Dialog, Broken, Shy, OtherDialog]) queue.push(dialog);
    mgr.pop();
    pass(500);
    await vi.waitFor(() => expect(mgr.getNameList()).toBe('OtherDialog'));
    silence.mockRestore();
  });
});

it('sends no events to a closing dialog and its embedded pages', () => {
  mgr.push(Page);
  mgr.push(Dialog);
  embedView(OtherDialog, 'Inside', undefined, mgr.getTop()!.ui);
  pass(500);
  EventCenter.eventAll('Ping' as any, 'x');
  expect(heard).toEqual(['Page x', 'Dialog x', 'Inside x']);
  mgr.pop();
  EventCenter.eventAll('Ping' as any, 'y');
  mgr.pop();
  EventCenter.eventAll('Ping' as any, 'z');
  expect(heard.slice(3)).toEqual(['Page y']);
  AppFacade.it.removeMediator('Inside');
});
