/** What is asked before a connection, by the ids in the addresses. */
export const ConnectionQuestion = {
  ALREADY_BEEN_THERE: '8f6de65d-5875-4b7f-940c-92d523d01f03',
  /** Only for those whose insurance may have assigned them a practice. */
  IS_THIS_YOUR_DOCTOR: 'e171a388-5932-11ee-8c99-0242ac120002',
} as const;
