import { AttributeDescLO } from '#config/table/heroes';
import { ATTR_CONFIG } from '#core/constant/attributes';
import { rows } from '../format/TableContent';

export default [
  rows(
    AttributeDescLO,
    Object.entries(ATTR_CONFIG).map(([type, config]) => ({
      type: Number(type),
      shortDesc: config?.name ?? '',
    })),
  ),
];
