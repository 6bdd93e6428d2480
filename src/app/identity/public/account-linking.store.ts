import { createAction, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';
import { selectTranslations } from '@vylo/core/store/core.store';
import { Connection } from './session.types';

/** Somebody took a second way into an account, which has one only. */
export const AccountLinkingActions = {
  accountLinkingRequired: createAction(
    '[Account Linking] Account Linking Required',
    props<{ connection: string; email: string }>(),
  ),
  loginWithMainAccountClicked: createAction('[Account Linking] Login With Main Identity Clicked'),
};

export interface AccountLinkingState {
  /** The way that works. */
  connection: string | undefined;
  email: string | undefined;
}

const initialState: AccountLinkingState = { connection: undefined, email: undefined };

export const accountLinkingFeature = createFeature({
  name: 'accountLinking',
  reducer: createReducer(
    initialState,
    on(AccountLinkingActions.accountLinkingRequired, (_, { connection, email }): AccountLinkingState => ({
      connection,
      email,
    })),
  ),
  extraSelectors: ({ selectConnection }) => ({
    selectCredentialName: createSelector(selectConnection, selectTranslations, (connection, texts) => {
      if (!texts) return '';
      const { usernamePassword, apple, google } = texts.auth.accountLinking.credentialType;
      const names: Partial<Record<string, string>> = {
        [Connection.PASSWORD]: usernamePassword,
        [Connection.APPLE]: apple,
        [Connection.GOOGLE]: google,
      };
      return names[connection ?? ''];
    }),
  }),
});

export const { selectConnection, selectEmail, selectCredentialName } = accountLinkingFeature;
