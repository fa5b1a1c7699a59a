import { describe, expect, it } from 'vitest';
import { escapeRichText } from '#engine/text/escapeRichText';
import { parseRichText, type RichRun } from '#engine/text/rich/parseRichText';

/** Describes a run in one short line: its styles, then its text. */
function brief({ text, image, color, outline, size, isUnderlined, event }: RichRun): string {
  const link = (e: typeof event) => e && `on:${e.click}(${e.param ?? ''})`;
  const styles = [color?.hex, outline && `edge:${outline.color.hex}*${outline.width}`, size, isUnderlined && 'u', link(event)]; // biome-ignore format: one list
  const content = image
    ? `[${image.src} ${image.imageWidth ?? '-'}x${image.imageHeight ?? '-'} ${image.imageAlign ?? '-'} ${image.imageOffset ?? '-'} ${link(image.event) ?? '-'}]`
    : text;
  return [...styles.filter(Boolean), content].join(' ');
}

const cases: [string, string, string[]][] = [
  ['colours', 'a<color=#ff0000>b</color>c', ['a', '#ff0000 b', 'c']],
  ['a colour without "#", and the short end', '<color=E76721>a</c>b', ['#e76721 a', 'b']],
  ['a colour in a colour', '<color=red>a<color=blue>b</color>c</color>d', ['#ff0000 a', '#0000ff b', '#ff0000 c', 'd']],
  ['an unclosed colour gives way to the next', '<outline color=black width=2><color=#4DC657>1<color=#FF7A38>2</color></outline>3', ['#4dc657 edge:#000000*2 1', '#ff7a38 edge:#000000*2 2', '#4dc657 3']],
  ['an outline with blanks', '<outline color=#000000  width = 3>a</outline>', ['edge:#000000*3 a']],
  ['tags that overlap', '<u>a<color=red>b</u>c</color>', ['u a', '#ff0000 u b', '#ff0000 c']],
  ['sizes', '<size=30>a</size>b', ['30 a', 'b']],
  ['a link with JSON', '<on click="go" param="[2,1001,5]">a</on>', ['on:go([2,1001,5]) a']],
  ['quotes in JSON, escaped by a backslash', '<on click="go" param="[\\"a\\",1]">a</on>', ['on:go(["a",1]) a']],
  ['quotes in JSON, escaped as text', `<on click="go" param="${escapeRichText('["a>\\"b",1]')}">a</on>`, ['on:go(["a>\\"b",1]) a']],
  ['quotes in JSON, as they are', '<on click="go" param="["a",1]">a</on>', ['on:go(["a",1]) a']],
  ['a picture', '<img src="a/b" width=26 height=28 />', ['[a/b 26x28 - - -]']],
  ['a picture with all that it can have', "<img src='a' imageAlign=center imageOffset=3,4 click=go param=x/>", ['[a -x- center 3,4 on:go(x)]']],
  ['a picture in a link', '<on click=go><img src=a/></on>', ['on:go() [a -x- - - on:go()]']],
  ['blanks are kept', '  <color=red>  a</color> ', ['  ', '#ff0000   a', ' ']],
  ['escaped text', '&lt;color=red&gt; &amp;lt; &quot;', ['<color=red> &lt; "']],
  ['signs that are no tags', 'a < b <3 <> <foo> & <c> </x>', ['a < b <3 <> <foo> & <c> </x>']],
  ['unfinished tags', '<color=red <u', ['<color=red <u']],
  ['ends without a beginning', 'a</color></u></on>b', ['a', 'b']],
]; // biome-ignore format: a table

describe('a rich text', () => {
  it.each(cases)('%s', (_, text, expected) => {
    expect(parseRichText(text).map(brief)).toEqual(expected);
  });

  it('shows escaped text as it was typed', () => {
    const typed = '<color=red>"&lt;" & <on click="x">';
    expect(parseRichText(escapeRichText(typed)).map(brief)).toEqual([typed]);
  });

  it.each(["x' click='steal", 'x" click="steal', 'x\\'])('keeps %s inside the value of a tag', (name) => {
    for (const quote of ['"', "'"]) {
      const text = `<on click=go param=${quote}${escapeRichText(name)}${quote}>a</on>`;
      expect(parseRichText(text).map(brief)).toEqual([`on:go(${name}) a`]);
    }
  });

  const hostile: [string, string][] = [
    ['signs', '<'],
    ['unfinished tags', '<u '],
    ['unfinished values', '<on param="'],
    ['blanks', ' '],
    ['quotes', '"'],
    ['values', 'a= '],
  ]; // biome-ignore format: a table
  it.each(hostile)('needs linear time for 100,000 %s', (_, part) => {
    const start = performance.now();
    parseRichText(`<on ${part.repeat(100_000)}`);
    parseRichText(`<u${part.repeat(100_000)}>`);
    // Quadratic time would take minutes.
    expect(performance.now() - start).toBeLessThan(2000);
  });
});
