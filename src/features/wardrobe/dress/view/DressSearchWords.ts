import { Language } from '#framework/Language';
import { storage } from '#framework/util/storage';
import { UIHelper } from '#kit/UIHelper';
import { DressSearchWordsUI } from '#ui/dress/DressSearchWords';

const SEPARATOR = '_&%!^$@*%_';
const MAX_HISTORY = 10;

/** Search field with a list of the latest searches. */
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

  /**
   * Loads the search history, which is stored on this device under `key`. `search` is called by the search button and
   * the Enter key.
   */
  bind(key: string, search: () => void): void {
    this.key = key;
    this.history = storage.read(key)?.split(SEPARATOR).filter(Boolean) ?? [];
    this.btnSearch.on('click', this, search);
    this.input.on('enter', this, search);
  }

  /** Clears the field, and shows the history. */
  open(): void {
    this.input.text = '';
    this.kinds.selectedIndex = -1;
    this.showHistory();
  }

  /** Returns the entered text and adds it to the history. Without a text, shows a tip and returns null. */
  take(): string | null {
    const { text } = this.input;
    if (text === '') {
      UIHelper.showTips(Language.languageDress.dressNoSearchContent);
      return null;
    }
    if (!this.history.includes(text)) this.history = [...this.history, text].slice(-MAX_HISTORY);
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
