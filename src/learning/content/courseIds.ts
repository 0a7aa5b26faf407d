/** The course that introduces Chinese characters. The server keeps it under this id. */
export const HANZI_COURSE_ID = '3c21be49-62cd-47cd-a328-53c44efd95ee';
