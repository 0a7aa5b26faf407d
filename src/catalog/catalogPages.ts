import { useEffect } from 'react';
import type { CatalogPage } from './common/catalogPage';
import type { TextPair } from './common/useText';

export interface CatalogItem {
  id: string;
  title: TextPair;
  /** The module of the page runs when somebody first opens it. */
  page: () => CatalogPage;
}

export interface CatalogGroup {
  title: TextPair;
  items: readonly CatalogItem[];
}

// Stands in while a page is not written yet.
function notThere(error: unknown): CatalogPage {
  console.error(error);
  return ({ onBack }) => {
    useEffect(onBack, [onBack]);
    return null;
  };
}

export const CATALOG_GROUPS: readonly CatalogGroup[] = [
  {
    title: ['基础', 'ພື້ນຖານ'],
    items: [
      {
        id: 'colors',
        title: ['色彩与表面', 'ສີ ແລະ ພື້ນຜິວ'],
        page: () => {
          try {
            return require('./colors/ColorSurfaceCatalog').ColorSurfaceCatalog;
          } catch (error) {
            return notThere(error);
          }
        },
      },
      {
        id: 'typography',
        title: ['字体与排版', 'ຕົວອັກສອນ'],
        page: () => {
          try {
            return require('./typography/TypographyCatalog').TypographyCatalog;
          } catch (error) {
            return notThere(error);
          }
        },
      },
      {
        id: 'layout',
        title: ['布局与间距', 'ໂຄງສ້າງ ແລະ ໄລຍະຫ່າງ'],
        page: () => {
          try {
            return require('./layout/LayoutCatalog').LayoutCatalog;
          } catch (error) {
            return notThere(error);
          }
        },
      },
    ],
  },
  {
    title: ['内容与操作', 'ເນື້ອຫາ ແລະ ການດຳເນີນການ'],
    items: [
      {
        id: 'all-buttons',
        title: ['按钮', 'ປຸ່ມ'],
        page: () =>
          (require('./buttons/ButtonCatalog') as typeof import('./buttons/ButtonCatalog'))
            .ButtonCatalog,
      },
      {
        id: 'cards',
        title: ['卡片', 'ບັດ'],
        page: () =>
          (require('./cards/CardCatalog') as typeof import('./cards/CardCatalog')).CardCatalog,
      },
      {
        id: 'lists',
        title: ['列表与列表项', 'ລາຍການ ແລະ ແຖວລາຍການ'],
        page: () =>
          (require('./lists/ListCatalog') as typeof import('./lists/ListCatalog')).ListCatalog,
      },
      {
        id: 'all-forms',
        title: ['表单与输入', 'ແບບຟອມ ແລະ ການປ້ອນ'],
        page: () => {
          try {
            return require('./forms/FormCatalog').FormCatalog;
          } catch (error) {
            return notThere(error);
          }
        },
      },
    ],
  },
  {
    title: ['导航与反馈', 'ການນຳທາງ ແລະ ສະຖານະ'],
    items: [
      {
        id: 'navigation',
        title: ['导航', 'ການນຳທາງ'],
        page: () => {
          try {
            return require('./navigation/NavigationCatalog').NavigationCatalog;
          } catch (error) {
            return notThere(error);
          }
        },
      },
      {
        id: 'overlays',
        title: ['弹窗、抽屉与选择', 'ກ່ອງ ແລະ ການເລືອກ'],
        page: () =>
          (require('./overlays/OverlayCatalog') as typeof import('./overlays/OverlayCatalog'))
            .OverlayCatalog,
      },
      {
        id: 'feedback',
        title: ['反馈与状态', 'ຂໍ້ຄວາມ ແລະ ສະຖານະ'],
        page: () => {
          try {
            return require('./feedback/FeedbackCatalog').FeedbackCatalog;
          } catch (error) {
            return notThere(error);
          }
        },
      },
      {
        id: 'interaction',
        title: ['交互与动效', 'ການໂຕ້ຕອບ ແລະ ການເຄື່ອນໄຫວ'],
        page: () =>
          (
            require('./interaction/InteractionCatalog') as typeof import('./interaction/InteractionCatalog')
          ).InteractionCatalog,
      },
    ],
  },
];
