import { expect, it, vi } from 'vitest';
import { ResPathUtils } from '#extension/resources/ResPathUtils';

it('leaves a picture that is named with its folder as it is', () => {
  const log = vi.spyOn(console, 'log').mockReturnValue();
  const names = ['coin', undefined, 'ext/shuzhi/coin'];
  expect(names.map((name) => ResPathUtils.getShuzhiPath(name))).toEqual([
    'shuzhi/coin',
    'shuzhi/',
    'ext/shuzhi/coin',
  ]);
  expect(log).toHaveBeenCalledOnce();
});

it('builds paths that the resource manager can parse', () => {
  expect([
    ResPathUtils.getModelPath('AK_01/AK_01'),
    ResPathUtils.getNewUIEffectPath('ui_xuanzhong'),
    ResPathUtils.getCommonTexturePath('star/gold'),
    ResPathUtils.getActivityExtPath(25, 'bg'),
  ]).toEqual([
    'model/AK_01/AK_01',
    'resources/spine/newui/ui_xuanzhong/ui_xuanzhong',
    'resources/ui/common/star/gold',
    'ext_ui/activity/ext/25/bg',
  ]);
});
