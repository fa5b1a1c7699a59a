import { afterEach, expect, it } from 'vitest';
import { MailLO } from '#config/table/messages';
import english from '#module/mail/english';
import { excerpt, letterRowData } from '#module/mail/mailRow';
import { MailInfo_Mail_S2C, MailType } from '#proxy/proto/MailProto';
import { setGetCodeFun } from '#runtime/i18n';
import { logInAt, stamp } from '../../core/utils/time/wallClock';
import { fillTable } from '../common/view/stage';

afterEach(() => setGetCodeFun(undefined));

it('a letter is dated "1月5日" in Chinese and "Jan 5" in English, as "1/5" could be part one of five', () => {
  logInAt('2027-01-05 08:00');
  const key = MailType.EMailTypeSystem;
  fillTable(MailLO, [{ key, theme: 'Welcome', content: '[]' }]);
  const letter = Object.assign(new MailInfo_Mail_S2C(), {
    key,
    propertys: '[]',
    sendTime: stamp('2027-01-05 07:00'),
  });
  const titles = [undefined, english].map((texts: Readonly<Record<string, string>> | undefined) => {
    setGetCodeFun(texts && ((text) => texts[text] ?? text));
    return letterRowData(letter).title;
  });
  expect(titles).toEqual(['1月5日  Welcome', 'Jan 5  Welcome']);
});

it('a letter of several lines is listed in one: four lines would shrink until nobody can read them', () => {
  expect(excerpt('Dear Mona!\nHow are you?\n\nAnna\n')).toBe('Dear Mona! How are you? Anna');
});
