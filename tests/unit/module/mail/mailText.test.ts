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
  ['pieces of the template and values in turn', Arena, '[[1,7],[3,["P1",0,5]]]', '', 'A 7B P1C'],
  ['items in their colours', Arena, `[[2,[[3,${ITEM},5]]]]`, '', 'A<color=#84cbe9> Honey</color> x5BC'],
  ['names of items', Arena, `[[3,["",2,7]],[3,["",${ITEM},3]],[3,["",1,9]]]`, '', 'A Big canB HoneyC'],
  ['at most one value after each piece', Arena, '[[0,1],[9,1],[1,"x"],[1,"y"]]', '', 'ABC x'],
  ['the letter’s own text in place of the template', System, '[]', '["own"]', 'own'],
  ['nothing for a letter without text', System, '[]', '', ''],
  ['a template that isn’t a list', MailType.EMailTypeGuildDevote, '[]', '', 'no list'],
  ['what a player typed', Personal, '[]', '["<color=red>hi</color>"]', '&lt;color=red&gt;hi&lt;/color&gt;'],
  ['a name that looks like a tag', Arena, '[[3,["<u>",0,5]]]', '', 'A &lt;u&gt;BC'],
])('writes %s', (_what, key, values, content, expected) => {
  expect(getContentText(key, values, content)).toBe(expected);
});

it('returns no text and logs an error if the template is missing or the values are broken', () => {
  const log = vi.spyOn(LogMgr, 'logError').mockReturnValue();
  expect([
    getContentText(99, '[]', ''),
    getContentText(Arena, '', ''),
    getContentText(Arena, '{', ''),
  ]).toEqual(['', '', '']);
  expect(log).toHaveBeenCalledTimes(3);
});

it('plain text holds a player’s words as typed', () => {
  const mail = Object.assign(new MailInfo_Mail_S2C(), {
    key: Personal,
    propertys: '[]',
    content: '["<color=red> & more"]',
  });
  expect(plainText(mail)).toBe('<color=red> & more');
});
