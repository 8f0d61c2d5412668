import { Language } from '#framework/Language';
import { storage } from '#framework/util/storage';
import { UIHelper } from '#kit/UIHelper';
import { DressSearchWordsUI } from '#ui/dress/DressSearchWords';

const SEPARATOR = '_&%!^$@*%_';
const MOST = 10;

/** Where words are typed to search for, above those of the last times. */
export class DressSearchWords extends DressSearchWordsUI {
  private key = '';
  private history: string[] = [];

  constructor() {
    super();
    this.kinds.visible = false;
    this.listHistory.tapHandler = (words) => {
      this.input.text = words;
    };
  }

  /** Its words are kept on this device under the key. Tapping the glass runs the search. */
  bind(key: string, search: () => void): void {
    this.key = key;
    this.history = storage.read(key)?.split(SEPARATOR).filter(Boolean) ?? [];
    this.btnSearch.on('click', this, search);
    this.input.on('enter', this, search);
  }

  /** Empty, as it is found whenever its page opens. */
  open(): void {
    this.input.text = '';
    this.kinds.selectedIndex = -1;
    this.showHistory();
  }

  /** What was typed, which is remembered. Without words, the player is asked for some. */
  take(): string | null {
    const { text } = this.input;
    if (text === '') {
      UIHelper.showTips(Language.languageDress.dressNoSearchContent);
      return null;
    }
    if (!this.history.includes(text)) this.history = [...this.history, text].slice(-MOST);
    storage.write(this.key, this.history.join(SEPARATOR));
    this.showHistory();
    return text;
  }

  private showHistory(): void {
    this.listHistory.array = this.history;
    this.boxHistory.visible = this.history.length > 0;
    this.boxNone.visible = !this.boxHistory.visible;
  }
}
