import { beforeEach, expect, it } from 'vitest';
import { FishLO } from '#config/table/fishing';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { hostFilter } from '#module/fishing/hostFilter';
import { ColorType } from '#proxy/proto/CommonProto';
import { fillTable } from '../../config/fillTable';

beforeEach(() => {
  UserCacheMgr.Ins.login('angler');
  fillTable(
    FishLO,
    [ColorType.EColorTypeBlue, ColorType.EColorTypePurple, ColorType.EColorTypeOrange].map((color) => ({
      code: color,
      color,
    })),
  );
});

it('leaves the player the catches from the chosen quality on', () => {
  const forPlayer = () => FishLO.store.getKeys().filter((code) => hostFilter.isForPlayer(code));
  expect(forPlayer()).toEqual([]);
  hostFilter.color = ColorType.EColorTypePurple;
  expect([hostFilter.color, ...forPlayer()]).toEqual([4, 4, 5]);
  hostFilter.color = 0;
  expect(forPlayer()).toEqual([]);
});
