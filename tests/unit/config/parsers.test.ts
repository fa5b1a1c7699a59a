import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ConfigParser } from '#config/ConfigParser';
import { ConifgParserEventType as Event } from '#config/ConifgParserEventType';
import { LangParser } from '#config/LangParser';
import { mainTables } from '#config/mainTables';
import { PreloadConfigParser } from '#config/PreloadConfigParser';
import { ConstLO, ErrorCodeLO, HeroLO, ItemTypeLO, LangCodeLO, LangConfigLO, WayLO } from '#config/tables';
import { BinaryReader } from '#runtime/codec/BinaryReader';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { LogMgr } from '#runtime/LogMgr';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { languageFile, mainFile, preloadFile } from '#tables/format/files';
import { blank, rows } from '#tables/format/TableContent';

const header = { version: 12, branch: 'main' };
const heroes = (...codes: number[]) =>
  rows(
    HeroLO,
    blank(HeroLO),
    codes.map((code) => ({ code })),
  );
const ways = rows(WayLO, blank(WayLO), [{ id: 5, desc: '商店' }]);

/** Bytes of a table without rows: two integers for its length and its number of rows. */
const EMPTY_TABLE_SIZE = 8;
/** Truncates the file within the last row of `WayLO`; all tables after it are empty. */
const cutWays = (bytes: Uint8Array) =>
  bytes.slice(0, -1 - EMPTY_TABLE_SIZE * (mainTables.length - mainTables.indexOf(WayLO) - 1));

/** Unpacks a file as the login does. `change` may damage the unpacked bytes. */
function open(file: Uint8Array, change?: (bytes: Uint8Array) => Uint8Array): BinaryReader {
  const bytes = QuickLZ.decompress(file);
  const reader = new BinaryReader();
  reader.init(change?.(bytes) ?? bytes);
  return reader;
}

/** Records the names of the events that a parser dispatches. */
function recordEvents(parser: ConfigParser): string[] {
  const events: string[] = [];
  for (const event of [Event.Start, Event.ReadTabelError, Event.TsNotMatch, Event.Complete]) {
    parser.addListener(event, () => events.push(Event[event]));
  }
  return events;
}

const log = vi.spyOn(LogMgr, 'logError');
beforeEach(() => log.mockReset().mockReturnValue());
afterEach(() => LangParser.clear());

it.each(['writeBinaryDataWhenRead', 'writeBinaryDataImmediately'] as const)(
  '%s reads a whole file',
  (mode) => {
    const parser = new ConfigParser();
    const events = recordEvents(parser);
    expect(parser[mode](open(mainFile(header, [ways, heroes(1, 2), heroes(3)])))).toBe(true);
    expect(events).toEqual(['Start', 'Complete']);
    expect([ConfigParser.version, ConfigParser.branch]).toEqual([12, 'main']);
    expect(HeroLO.store.getKeys()).toEqual([1, 2, 3]);
    expect([WayLO.get(5)?.desc, ItemTypeLO.store.length]).toEqual(['商店', 0]);

    // A second file replaces all rows of the first, whether they had been read or not.
    const store = HeroLO.store;
    expect(new ConfigParser()[mode](open(mainFile(header, [heroes(9)])))).toBe(true);
    expect([HeroLO.get(1), HeroLO.store.length, WayLO.get(5)]).toEqual([undefined, 1, undefined]);
    expect(store.length).toBe(3);
  },
);

it.each(['writeBinaryDataWhenRead', 'writeBinaryDataImmediately'] as const)(
  '%s stops at a damaged table',
  (mode) => {
    const parser = new ConfigParser();
    const events = recordEvents(parser);
    expect(parser[mode](open(mainFile(header, [heroes(1), ways]), cutWays))).toBe(false);
    expect(events).toEqual(['Start', 'ReadTabelError']);
    expect(log.mock.calls[0][0]).toBe('读取【WayLO时发生错误，请检查配置！！】');
    expect(HeroLO.store.length).toBe(1);
    expect(new ConfigParser()[mode](open(mainFile(header, []), () => new Uint8Array(2)))).toBe(false);
  },
);

it('reads some rows in each frame, more when frames are quick', () => {
  const parser = new ConfigParser();
  const events = recordEvents(parser);
  const done = vi.fn();
  parser.writeBinaryData(open(mainFile(header, [heroes(...Array(2000).keys()), ways])), done);
  // The budget of 300,000 a second is 5,000 a frame, times 1.2 after each quick frame. A hero row costs 32.
  for (const count of [188, 413, 683]) {
    UpdateMgr.onLateUpdate(1 / 60);
    expect(HeroLO.store.length).toBe(count);
  }
  // A long frame counts as five frames, and lowers the budget.
  UpdateMgr.onLateUpdate(10);
  expect(HeroLO.store.length).toBe(683 + 1125);
  expect(events).toEqual(['Start']);
  UpdateMgr.onLateUpdate(1 / 60);
  expect([HeroLO.store.length, WayLO.store.length]).toEqual([2000, 1]);
  UpdateMgr.onLateUpdate(1 / 60);
  expect(events).toEqual(['Start', 'Complete']);
  expect(done).toHaveBeenCalledOnce();
});

it('continues with the next table after a damaged one, and stops at the end of a truncated file', () => {
  const run = (change: (bytes: Uint8Array) => Uint8Array) => {
    const parser = new ConfigParser();
    const events = recordEvents(parser);
    const done = vi.fn();
    parser.writeBinaryData(open(mainFile(header, [heroes(1), ways]), change), done);
    for (let frame = 0; frame < 5; frame++) UpdateMgr.onLateUpdate(1 / 60);
    return [...events, done.mock.calls.length, HeroLO.store.length, WayLO.store.length];
  };
  // Changes the number of heroes from 1 to 2. It follows the header (9 bytes) and the empty tables before `HeroLO`.
  const heroCountEnd = 9 + EMPTY_TABLE_SIZE * (mainTables.indexOf(HeroLO) + 1);
  const twoHeroes = (bytes: Uint8Array) => bytes.fill(2, heroCountEnd - 1, heroCountEnd);
  expect(run(twoHeroes)).toEqual(['Start', 'ReadTabelError', 'Complete', 1, 0, 1]);
  expect(run(cutWays)).toEqual(['Start', 'TsNotMatch', 0, 1, 0]);
  expect(run(() => new Uint8Array())).toEqual(['TsNotMatch', 0, 0, 0]);
});

it('translates the texts of the tables into the loaded language', () => {
  const translated = languageFile(header, [
    rows(LangCodeLO, [{ source: '确定', translation: 'OK' }]),
    rows(LangConfigLO, [
      { source: '商店', translation: 'Shop' },
      { source: '系统错误', translation: '' },
    ]),
  ]);
  const constants = rows(ConstLO, [{ key: 'MaxNum', constValue: '5' }]);
  const errors = rows(ErrorCodeLO, { showServerMsg: 1 }, [{ code: 7, errorStr: '系统错误' }]);
  const readAll = () => {
    const preload = open(preloadFile({ version: 3, branch: 'pre' }, [constants, errors]));
    expect(new PreloadConfigParser().writeBinaryDataImmediately(preload)).toBe(true);
    new ConfigParser().writeBinaryDataWhenRead(open(mainFile(header, [ways])));
    return [
      LangParser.getCode('确定'),
      LangParser.getPrefab('确定'),
      WayLO.get(5)?.desc,
      ErrorCodeLO.get(7)?.errorStr,
    ];
  };
  expect(new LangParser().writeBinaryDataImmediately(open(translated))).toBe(true);
  expect(readAll()).toEqual(['OK', '确定', 'Shop', '系统错误']);
  LangParser.clear();
  expect(readAll()).toEqual(['确定', '确定', '商店', '系统错误']);
  expect(ConstLO.get('MaxNum')?.constValue).toBe('5');
  expect([PreloadConfigParser.version, PreloadConfigParser.branch]).toEqual([3, 'pre']);
});
