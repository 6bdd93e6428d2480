/** With the libraries behind it, loaded at the first question. */
export { loadDecisionModel } from './decision-graph';
export { runDecision } from './run-decision';
