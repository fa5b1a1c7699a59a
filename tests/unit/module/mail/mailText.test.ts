import { expect, it, vi } from 'vitest';
import { FriendCansLO } from '#config/table/friends';
import { ItemLO } from '#config/table/items';
import { MailLO } from '#config/table/messages';
import { getContentText, plainText } from '#module/mail/mailText';
import { MailInfo_Mail_S2C, MailType } from '#proxy/proto/MailProto';
import { LogMgr } from '#runtime/LogMgr';
import { fillTable } from '../common/view/stage';

const ITEM = 30000001;
fillTable(ItemLO, [{ id: ITEM, name: 'Honey', color: 3 }]);
fillTable(FriendCansLO, [{ level: 2, name: 'Big can' }]);
fillTable(MailLO, [
  { key: MailType.EMailTypeArena, theme: 'Arena', content: '["A","B","C"]' },
  { key: MailType.EMailTypeSystem, theme: 'System', content: '["never shown"]' },
  { key: MailType.EMailTypeGuildDevote, theme: '', content: 'no list' },
  { key: MailType.EMailTypePersonalMessage, theme: 'Letter', content: '[]' },
]);

const { EMailTypeArena: Arena, EMailTypeSystem: System, EMailTypePersonalMessage: Personal } = MailType;

it.each<[string, MailType, string, string, string]>([
  ['pieces and gaps in turn', Arena, '[[1,7],[3,["P1",0,5]]]', '', 'A 7B P1C'],
  ['things in their colours', Arena, `[[2,[[3,${ITEM},5]]]]`, '', 'A<color=#84cbe9> Honey</color> x5BC'],
  ['names of things', Arena, `[[3,["",2,7]],[3,["",${ITEM},3]],[3,["",1,9]]]`, '', 'A Big canB HoneyC'],
  ['no more gaps than pieces', Arena, '[[0,1],[9,1],[1,"x"],[1,"y"]]', '', 'ABC x'],
  ['the letter’s own words', System, '[]', '["own"]', 'own'],
  ['nothing where it has none', System, '[]', '', ''],
  ['a text that is no list', MailType.EMailTypeGuildDevote, '[]', '', 'no list'],
  ['what a player typed', Personal, '[]', '["<color=red>hi</color>"]', '&lt;color=red&gt;hi&lt;/color&gt;'],
  ['a name that looks like a tag', Arena, '[[3,["<u>",0,5]]]', '', 'A &lt;u&gt;BC'],
])('writes %s', (_what, key, gaps, content, expected) => {
  expect(getContentText(key, gaps, content)).toBe(expected);
});

it('has no words without a template or with broken gaps, and says so in the log', () => {
  const log = vi.spyOn(LogMgr, 'logError').mockReturnValue();
  expect([
    getContentText(99, '[]', ''),
    getContentText(Arena, '', ''),
    getContentText(Arena, '{', ''),
  ]).toEqual(['', '', '']);
  expect(log).toHaveBeenCalledTimes(3);
});

it('shows a player’s words in a plain label as he typed them', () => {
  const mail = Object.assign(new MailInfo_Mail_S2C(), {
    key: Personal,
    propertys: '[]',
    content: '["<color=red> & more"]',
  });
  expect(plainText(mail)).toBe('<color=red> & more');
});
