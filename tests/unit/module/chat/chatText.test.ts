import { expect, it, onTestFinished } from 'vitest';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { ItemLO } from '#config/table/items';
import { BroadcastLO } from '#config/table/messages';
import { parseRichText } from '#engine/text/rich/parseRichText';
import { getTextFlow } from '#module/chat/chatText';
import { SChatMsg_Chat_S2C } from '#proxy/proto/ChatProto';
import { Feature } from '#proxy/proto/CommonProto';
import { setGetCodeFun } from '#runtime/i18n';
import { fillTable } from '../common/view/stage';

const [HERO, ITEM] = [41050110, 30000007];
fillTable(AvatarLO, [{ code: 5, name: 'Lion' }]);
fillTable(HeroLO, [
  { code: HERO, initStar: 14, avatarCode: 5 },
  { code: HERO + 1, initStar: 12, avatarCode: 6 },
]);
fillTable(ItemLO, [{ id: ITEM, name: 'Honey', color: 4 }]);
const row = (id: number, content: string, param: unknown = [], colorOffect: unknown = []) => {
  return { id, content, param: JSON.stringify(param), colorOffect: JSON.stringify(colorOffect) };
};
fillTable(BroadcastLO, [
  row(1, 'never shown', [[2, '', 0, 5]]),
  row(29, '%s、%s、%s won'),
  row(
    35,
    'Cheers for %s, who met %s!',
    [
      [2, '', 0, 5],
      [2, '', 0, 4],
    ],
    [[4, 0]],
  ),
  row(
    36,
    'ab%scd%sef',
    [],
    [
      [9, 9],
      [9, 9],
    ],
  ),
]);

const bob = { playerId: 7, name: 'Bob' };
const flowOf = (values: object) =>
  getTextFlow(Object.assign(new SChatMsg_Chat_S2C(), values) as SChatMsg_Chat_S2C);
/** Runs of text as the widget draws them: each with its colour and its link's parameter. */
const runsOf = (values: object) =>
  parseRichText(flowOf(values)).map(({ text, image, color, event }) =>
    [image ? image.src.slice(-3) : text, color?.hex.replace('#', '').slice(0, 6), event?.param].filter(
      Boolean,
    ),
  );
const PLAIN = 'e0bc66';

it('writes colours and links in the widget’s markup', () => {
  expect(flowOf({ content: 'Hi %s, see %s', params: '[[2,"Bob",1001,5],[1,"Club",88,4010]]' })).toBe(
    '<color=e0bc66>Hi </color><u><on click="onLinkJump" param="[2,1001,5]"><color=E76721>Bob</color></on></u>' +
      '<color=e0bc66>, see </color><u><on click="onLinkJump" param="[1,88,4010]"><color=20c2da>Club</color></on></u>',
  );
});

it.each<[string, object, unknown[]]>([
  [
    'what a player types',
    { content: '<color=red>5 > 3 & "x"</color>', fromPlayer: bob },
    [['<color=red>5 > 3 & "x"</color>', PLAIN]],
  ],
  [
    'a player’s lines as one, in the order in which they were typed',
    { content: 'a\n\n\r\n\u2028b \u202Ecd', fromPlayer: bob },
    [['a b cd', PLAIN]],
  ],
  [
    'a player’s letters with only one sign as wide as a line, and without towers of marks',
    { content: 'a\uFDFD\uFDFDb\u{12031}c e\u0302\u0301\u0300\u0300\u0300\u0300', fromPlayer: bob },
    [['a\uFDFDbc e\u0302\u0301\u0300\u0300', PLAIN]],
  ],
  // Burmese "we", Tibetan "happy", Hebrew "the Sabbath" and Arabic "God".
  ...['တို့', 'སྐྱིད་པོ', 'הַשַּׁבָּת', 'اللَّٰه'].map((word): [string, object, unknown[]] => [
    `the marks of ${word}`,
    { content: word, fromPlayer: bob },
    [[word, PLAIN]],
  ]),
  ['a percent sign before an s', { content: 'I am 100%sure', fromPlayer: bob }, [['I am 100%sure', PLAIN]]],
  [
    'a name with a tag, and a text in a link',
    { content: '%s', params: '[[2,"<u>","a\\"><b",5]]' },
    [['<u>', 'e76721', '[2,"a\\"><b",5]']],
  ],
  ['parameters that are no JSON', { content: 'hi %s', params: '{oops' }, [['hi ', PLAIN]]],
  [
    'nothing for parameters other than lists of texts and numbers',
    { content: 'a%sb%sc%sd', params: '[null, [2, {"toString": 1, "valueOf": 1}, [[{}]], 5], [0, "e"]]' },
    [
      ['a', PLAIN],
      ['b', PLAIN],
      ['c', PLAIN],
      ['e', '767883'],
      ['d', PLAIN],
    ],
  ],
  [
    'the content of an announcement without a row',
    { broadcastId: 99, content: 'as <b> is /001' },
    [['as <b> is /001']],
  ],
  ['text without a link', { content: '%s', params: '[[0,"quiet"]]' }, [['quiet', '767883']]],
  [
    'a hero in the colour of its stars',
    { content: '', params: `[[2,"",${HERO},4]]` },
    [['Lion', '84cbe9', `[2,${HERO},4]`]],
  ],
  [
    'a hero without a name',
    { content: '', params: `[[2,"",${HERO + 1},4]]` },
    [['---', 'a2c636', `[2,${HERO + 1},4]`]],
  ],
  [
    'an item in the colour of its quality',
    { content: '', params: `[[2,"",${ITEM},3]]` },
    [['Honey', 'f788f0', `[2,${ITEM},3]`]],
  ],
  [
    'an announcement, with text and link types from its row',
    { broadcastId: 35, content: 'ignored', params: `[["Bob",7],["",${HERO}]]` },
    [
      ['Cheers ', PLAIN],
      ['for ', 'e76721'],
      ['Bob', 'e76721', '[2,7,5]'],
      [', who met ', PLAIN],
      ['Lion', '84cbe9', `[2,${HERO},4]`],
      ['!', PLAIN],
    ],
  ],
  [
    'the message’s own text in place of the row’s',
    { broadcastId: 1, content: 'Hello %s', params: '[["Bob",7]]' },
    [
      ['Hello ', PLAIN],
      ['Bob', 'e76721', '[2,7,5]'],
    ],
  ],
  [
    'each character once, where two colours meet',
    { broadcastId: 36, params: '[[1,"X",1],[1,"Y",1]]' },
    [
      ['ab', '20c2da'],
      ['X', '20c2da', '[1,1]'],
      ['cd', '20c2da'],
      ['Y', '20c2da', '[1,1]'],
      ['ef', '20c2da'],
    ],
  ],
  [
    'a team with free places',
    { broadcastId: 29, params: '[[0,"Ann"],[0,"0"],[0,"0"]]' },
    [
      ['Ann', '767883'],
      [' won', PLAIN],
    ],
  ],
])('shows %s', (_what, values, expected) => {
  expect(runsOf(values)).toEqual(expected);
});

it('turns /001 to /100 into emoticons', () => {
  const faces = (content: string) =>
    [...flowOf({ content, fromPlayer: bob }).matchAll(/expression(\d+)/g)].map(([, number]) => number);
  expect(faces('/001 /100 /000 /101 /1000 /07 /042')).toEqual(['001', '100', '100', '042']);
});

it('translates a guild’s name and invitation, but not the names and messages of players', () => {
  const english: Readonly<Record<string, string>> = { 来喝茶: 'Come for tea', 茶会: 'Tea Club' };
  setGetCodeFun((text) => english[text] ?? text);
  onTestFinished(() => setGetCodeFun(undefined));
  const words = (params: string) => {
    const message = { fromPlayer: { playerId: 7, name: '茶会' }, content: '来喝茶 %s', params };
    return runsOf(message).map(([text]) => text);
  };
  expect(words(`[[1,"茶会",88,${Feature.GuildHall}]]`)).toEqual(['Come for tea ', 'Tea Club']);
  expect(words('[[2,"茶会",88,5]]')).toEqual(['来喝茶 ', '茶会']);
});
