import type { NodeSpec } from '#engine/prefab/build';
import { ROUTES, RouteMap2Name, type RouteType } from '#module/guild_war/types/GuildWarType';
import { cover, fill, group, picture, pressable, skin } from '../../../component';

/** An enemy tower at which the rocket can be aimed. Its origin is the tower's foot. */
const tower = (route: RouteType): NodeSpec => {
  const name = RouteMap2Name[route];
  return group(`select_area_${name}`, { size: [150, 190], anchor: [0.5, 0.4], parts: pressable() }, [
    picture('light', 'kit/glow_gold', { size: [220, 220], y: 40 }),
    picture('tower', 'guild_war/ui/ui_atlas/gj_img_hongta', { size: [94, 110], y: 42 }),
    picture(`lighting_${name}_arrow`, 'kit/arrow_up', { size: [54, 54], y: -46 }),
  ]);
};

export default cover('guild_war_select_rocket_view', [
  skin('veil', 'veil', { ...fill(-400), color: '#0e1422', opacity: 153, parts: pressable() }),
  ...ROUTES.map(tower),
  picture('rocket', 'icon/rocket', { size: [96, 96], active: false }),
]);
