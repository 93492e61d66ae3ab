export const KnowledgeBase = () => null;
