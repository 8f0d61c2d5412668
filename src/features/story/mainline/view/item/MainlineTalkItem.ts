import { MainlineTalkItemUI } from '#ui/mainline/item/MainlineTalkItem';

/** Space below the text, including the tail of the speech bubble. */
const BELOW = 29;
const PICTURES: Readonly<Record<string, string>> = { '[tanhao]': 'imgWord' };

/** Speech bubble on the story map. A word in square brackets stands for a picture. */
export class MainlineTalkItem extends MainlineTalkItemUI {
  private maxWordPerLine = 10;

  setMaxWordPerLine(count: number): void {
    this.maxWordPerLine = count;
  }

  setWord(word: string): void {
    const text = word.trim();
    const isPicture = text.startsWith('[') && text.endsWith(']');
    const { imgBg, imgWord, lbWord } = this;
    imgWord.visible = text in PICTURES;
    imgBg.visible = lbWord.visible = !isPicture;
    if (isPicture) {
      this.size(imgWord.width, imgWord.height);
      return;
    }
    // Punctuation marks stay on the line of the text before them.
    const lines = text.match(new RegExp(`.{1,${this.maxWordPerLine}}\\p{Po}?`, 'gu')) ?? [];
    const longest = Math.max(0, ...lines.map((line) => [...line].length));
    lbWord.text = lines.join('\n');
    this.size(lbWord.fontSize * longest + 2 * lbWord.x, lbWord.y + lbWord.contentHeight + BELOW);
  }
}
