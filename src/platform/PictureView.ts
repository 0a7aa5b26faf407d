export { Image as PictureView, type ImageProps as PictureViewProps } from 'expo-image';
