import { describe, expect, it } from 'vitest';
import { escapeText, type MarkupPart, markup, parseMarkup } from './markup';
import { textDefaults } from './TextStyle';

const parse = (markup: string): readonly MarkupPart[] => parseMarkup(markup, textDefaults);

/** Describes each part as text: its content, then all style values that differ from the defaults. */
function outline(markup: string): string[] {
  return parse(markup).map((part) => {
    const looks = Object.entries(part.style).filter(([key, value]) => textDefaults[key as 'font'] !== value);
    const more = [...looks.map(([key, value]) => `${key}=${value}`), part.link && `link=${part.link}`, part.align];
    const what = 'text' in part ? part.text : 'element' in part ? `<${part.element}>` : part.paragraph ? '¶' : '⏎';
    return [what, ...more.filter(Boolean)].join(' ');
  });
}

describe('markup', () => {
  const cases: [string, string, string[]][] = [
    [
      'the size, font and colour of a font tag',
      "<font style='fontSize:24;fontFamily:hky' color='#38bf45'>5</font>级",
      ['5 font=hky fontSize=24 color=#38bf45', '级'],
    ],
    ['style properties with hyphens and spaces', `a<font style ="font-family:fz">b</font>`, ['a', 'b font=fz']],
    ['nested styles', '<b>a<u>b</u></b>c', ['a bold=true', 'b bold=true underline=true', 'c']],
    [
      'paragraphs',
      "<p align='center'>a</p><div align='right'>b</div>",
      ['¶', 'a center', '¶ center', '¶', 'b right', '¶ right'],
    ],
    ['all forms of line breaks', 'a<br/>b<br>c</br>\nd', ['a', '⏎', 'b', '⏎', 'c', '\nd']],
    ['character entities', '&lt;b&gt;&nbsp;&amp;&#33;&#x8857;&unknown;', ['<b>\u00a0&!街&unknown;']],
    ['links', "<a href='shop?id=3&amp;b=1'>店</a>", ['店 underline=true link=shop?id=3&b=1']],
    ['a font tag with a placeholder as its colour', "<font color='{2}'>x</font>", ['x']],
    ['the content of unknown tags', '<script>a</script><marquee>b</marquee>', ['a', 'b']],
    ['tags closed in the wrong order', '<b>a<u>b</b>c</u>d', ['a bold=true', 'b bold=true underline=true', 'c', 'd']],
    ['less-than signs outside of tags', 'a < b <3', ['a ', '<', ' b ', '<', '3']],
    ['headings', "<h2 align='center'>a</h2>b", ['¶', 'a bold=true center', '¶ bold=true center', 'b']],
    [
      'lists',
      '<ul><li>a</li><li><p>b</p></li></ul><ol><li>c</li><li>d</li></ol>',
      ['¶', '¶', '· ', 'a', '¶', '¶', '· ', 'b', '¶', '¶', '¶', '¶', '¶', '1. ', 'c', '¶', '¶', '2. ', 'd', '¶', '¶'],
    ],
    ['tables', '<tr><th>a</th><td>b</td></tr>', ['¶', 'a bold=true', '\u3000 bold=true', 'b', '\u3000', '¶']],
    ['paragraphs separated by whitespace', '<p>a</p>\n  <p>b</p>', ['¶', 'a', '¶', '¶', 'b', '¶']],
  ];
  it.each(cases)('parses markup: %s', (_, markup, expected) => expect(outline(markup)).toEqual(expected));

  it('parses the attributes of elements', () => {
    expect(parse(`<img src='ui/a.png' width='40' height = 'auto' onClick='buy'></img>`)).toMatchObject([
      { element: 'img', attributes: { src: 'ui/a.png', width: '40', height: 'auto', onclick: 'buy' } },
    ]);
  });

  it('throws for a tag without a closing bracket', () => {
    expect(() => parse("a <font color='red>b")).toThrow('unclosed tag');
  });

  it('shows escaped text exactly as written', () => {
    const written = `<img src="x" onclick='y'> & "more"`;
    expect(outline(escapeText(written).source)).toEqual([written]);
    expect(markup`<b>${'<i>1'}</b>${markup`<br/>${2}`}`.source).toBe('<b>&#60;i&#62;1</b><br/>2');
  });
});
