import { notBuilt, type Screens } from '../navigation/routes/screenLoader';

export const hanziScreens: Screens<
  'HanziDictionary' | 'HanziHandwriting' | 'HanziRadical' | 'HanziPhoto' | 'HanziDetail'
> = {
  HanziDictionary: notBuilt('HanziDictionary'),
  HanziHandwriting: notBuilt('HanziHandwriting'),
  HanziRadical: notBuilt('HanziRadical'),
  HanziPhoto: notBuilt('HanziPhoto'),
  HanziDetail: notBuilt('HanziDetail'),
};
