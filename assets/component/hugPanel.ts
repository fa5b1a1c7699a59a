import { HugContent } from '#component/ui/layout/HugContent';
import { link, type NodeSpec, use, withParts } from '#engine/prefab/build';
import { column, panel } from '../kit';
import { titleBar } from './titleBar';

export interface HugPanelOptions {
  width: number;
  title?: string;
  /** Name of the title's label. */
  titleName?: string;
  /** Space above and below the content. */
  top?: number;
  bottom?: number;
  gap?: number;
  /** Minimum height. */
  least?: number;
  close?: boolean;
  /** The name of the column that holds the parts. */
  contentName?: string;
  /** Parts that stand behind the column. */
  others?: NodeSpec['children'];
}

/** A panel as high as its visible parts, which stand one below the other. */
export function hugPanel(name: string, options: HugPanelOptions, parts: NodeSpec['children']): NodeSpec {
  const { width, title, titleName = 'title', top = 84, bottom = 34, gap = 18, least = 0 } = options;
  const { close = true, contentName = 'panelContent', others = [] } = options;
  const content = column(contentName, { size: [width - 40, 0], top, hugs: true, gap }, parts);
  const made = panel(name, { size: [width, 400], close }, [
    ...others,
    content,
    title !== undefined && titleBar(titleName, title),
  ]);
  const hug = use(HugContent, { content: link(content), extra: top + bottom, least });
  return withParts(made, hug);
}
