import { expect, it } from 'vitest';
import { handOver } from '#module/common/loginParts';
import { List } from '#runtime/List';
import '#module/hero/index';
import { HeroModule } from '#module/hero/HeroModule';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

const hero = (uuid: string) => Object.assign(new Hero_GameDef_S2C(), { uuid, code: 1 });

it('a login removes heroes that the server no longer lists', () => {
  for (const uuids of [
    ['a', 'b'],
    ['b', 'c'],
  ])
    handOver({ heroInfo: { heroList: List.from(uuids.map(hero)) } } as never);
  expect(HeroModule.Ins.heroList.map(({ uuid }) => uuid)).toEqual(['b', 'c']);
});
